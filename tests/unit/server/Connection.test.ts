import { EventEmitter } from 'node:events';
import { expect, test } from 'vitest';
import type { WebSocket } from 'ws';
import { settlePromises } from '#runtime/settlePromises';
import type { Routes } from '#server/game/Routes';
import type { World } from '#server/game/World';
import { Connection } from '#server/socket/Connection';
import { Faults } from '#server/socket/Faults';

test('a client that asks faster than it is answered has to wait, and loses nothing', async () => {
  const line = Object.assign(new EventEmitter(), {
    OPEN: 1,
    readyState: 1,
    isPaused: false,
    pause: () => void Object.assign(line, { isPaused: true }),
    resume: () => void Object.assign(line, { isPaused: false }),
  });
  let answered = 0;
  const world = { log: () => answered++ } as unknown as World;
  new Connection(line as unknown as WebSocket, false, 'here', world, {} as Routes, new Faults());
  let sent = 0;
  for (let burst = 0; burst < 3; burst++) {
    for (; !line.isPaused; sent++) line.emit('message', Buffer.of(0), true);
    expect(sent - answered).toBeLessThanOrEqual(100);
    await settlePromises();
    expect([line.isPaused, answered]).toEqual([false, sent]);
  }
});
