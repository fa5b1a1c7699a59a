import { EventEmitter } from 'node:events';
import { expect, test } from 'vitest';
import type { WebSocket } from 'ws';
import { writeRequest } from '#extension/socket/frames';
import { type MessageInfo, Protocol } from '#proxy/define/Protocol';
import * as GuildProto from '#proxy/proto/GuildProto';
import { BufferUtils } from '#runtime/codec/wire/BufferUtils';
import { settlePromises } from '#runtime/settlePromises';
import type { World } from '#server/game/World';
import { Connection } from '#server/socket/Connection';
import { Faults } from '#server/socket/Faults';
import type { Routes } from '#server/socket/Routes';
import { settings } from './testSettings';

const [request, reply] = ['GetMultiGuildBaseInfos', 'GetMultiGuildBaseInfosR'].map(
  (wanted) => Protocol.of(GuildProto).messages.find(({ name }) => name === wanted) as MessageInfo,
);

/** A fake connection for requests of guild data. `answered`: the number of guilds in each request, 0 if refused. */
function newLine() {
  const line = Object.assign(new EventEmitter(), {
    OPEN: 1,
    readyState: 1,
    bufferedAmount: 0,
    isPaused: false,
    pause: () => void Object.assign(line, { isPaused: true }),
    resume: () => void Object.assign(line, { isPaused: false }),
    send() {},
  });
  const answered: number[] = [];
  const atDoor = (_: unknown, { guildIds }: GuildProto.GetMultiGuildBaseInfos_Guild_C2S) => {
    answered.push(guildIds.length);
    return {};
  };
  const routes = { find: () => ({ name: 'Guilds', request, reply, atDoor }) } as unknown as Routes;
  const world = { settings, log: () => answered.push(0) } as unknown as World;
  new Connection(line as unknown as WebSocket, false, 'here', world, routes, new Faults());
  const ask = (num: number) => {
    const guildIds = Array.from({ length: num }, (_, i) => i);
    const bytes = BufferUtils.encode({ guildIds }, request.type).finish();
    const frame = writeRequest(settings.framePrefix, request.module, request.cmd, 1, bytes);
    line.emit('message', Buffer.from(frame), true);
  };
  return { line, answered, ask };
}

test('a client that sends requests too fast is paused, loses no answer, and delays no other client', async () => {
  const [eager, other] = [newLine(), newLine()];
  let sent = 0;
  for (let burst = 0; burst < 3; burst++) {
    for (; !eager.line.isPaused; sent++) eager.ask(1);
    expect(sent - eager.answered.length).toBeLessThanOrEqual(100);
    const before = eager.answered.length;
    other.ask(1);
    while (other.answered.length <= burst) await settlePromises();
    expect(eager.answered.length - before).toBeLessThan(5);
    while (eager.answered.length < sent) await settlePromises();
    await settlePromises();
    expect(eager.line.isPaused).toBe(false);
  }
});

test('a request with more than 1000 list entries is refused', async () => {
  const { answered, ask } = newLine();
  for (const num of [1000, 1001]) ask(num);
  while (answered.length < 2) await settlePromises();
  expect(answered).toEqual([1000, 0]);
});
