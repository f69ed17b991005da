namespace QorvPlatform.Diagnostics { static class Placeholder; }
