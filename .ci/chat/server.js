// The other end for tests/teams/ReferenceServerTests.cs. It echoes chat messages, and takes some of them as orders.
const http = require('node:http').createServer();

// Quick pings, so that a client which does not answer them is thrown out within the test.
const io = require('socket.io')(http, { path: '/chat/socket', pingInterval: 200, pingTimeout: 1500 });
const log = [];

io.on('connection', socket => {
  let userId;
  const say = (teamId, context) => {
    log.push({ _id: `${log.length}`, teamId, type: 'n', userId, userName: socket.id, context, createdAt: new Date() });
    socket.emit('chat', log.at(-1));
  };

  socket.on('responseInfo', info => userId = info.userId);
  socket.on('chatlog', () => socket.emit('chatlog', log));
  socket.on('chat', ({ teamId, message }) => {
    if (message === 'cut') {
      socket.conn.close();
    } else if (message === 'goodbye') {
      socket.disconnect();
    } else {
      say(teamId, message);
    }
  });
  socket.emit('requestInfo', { cid: socket.id });
});

http.listen(0, '127.0.0.1', () => console.log(`http://127.0.0.1:${http.address().port}/chat`));
