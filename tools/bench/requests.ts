import { mkdtempSync, rmSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import protobuf from 'protobufjs';
import { WebSocket, WebSocketServer } from 'ws';
import { Ping_LoginGame_C2S } from '#proxy/proto/LoginGameProto';
import { LogMgr } from '#runtime/LogMgr';
import { startServer } from '#server/startServer';
import { settings, TestClient } from '#tests/unit/server/TestClient';
import { median, type Ratio, ratioOf } from './compare';

const CALLS = 10_000;
/** Our requests are also signed and checked. */
const MAX_RATIO = 1.5;
/** Calls until both run at full speed. */
const WARM_UP = 20_000;

const schema = `syntax = "proto3";
message Ping { uint32 liveState = 1; }
message PingR { uint32 err = 1; uint64 sysDt = 2; }`;

type Call = () => Promise<unknown>;

/** The bare socket library with protobufjs, client and server. */
async function plain(): Promise<{ call: Call; close(): void }> {
  const { root } = protobuf.parse(schema, { keepCase: true });
  const [Ping, PingR] = [root.lookupType('Ping'), root.lookupType('PingR')];
  const server = new WebSocketServer({ port: 0, host: '127.0.0.1' });
  await new Promise((ready) => server.once('listening', ready));
  server.on('connection', (line) =>
    line.on('message', (data: Buffer) => {
      Ping.decode(data);
      line.send(PingR.encode({ sysDt: Math.floor(Date.now() / 1000) }).finish());
    }),
  );
  const client = new WebSocket(`ws://127.0.0.1:${(server.address() as AddressInfo).port}`);
  await new Promise((ready) => client.once('open', ready));
  let answer: (reply: unknown) => void = () => undefined;
  // Browsers deliver messages as an `ArrayBuffer`, too.
  client.binaryType = 'arraybuffer';
  client.onmessage = ({ data }) => answer(PingR.decode(new Uint8Array(data as ArrayBuffer)));
  return {
    call: () =>
      new Promise((resolve) => {
        answer = resolve;
        client.send(Ping.encode({ liveState: 1 }).finish());
      }),
    close() {
      client.terminate();
      server.close();
    },
  };
}

/** Measures the time of a request to the game server and back, on this machine. */
export async function benchRequests(): Promise<Ratio> {
  LogMgr.enabled = false;
  const data = mkdtempSync(join(tmpdir(), 'bench-'));
  const server = await startServer({ settings, data });
  const client = new TestClient(server.port);
  await client.ask('register', { username: 'bench', password: 'bench' });
  await client.play('bench');
  const theirs = await plain();
  const calls: Call[] = [() => client.send(new Ping_LoginGame_C2S(), { liveState: 1 }), theirs.call];
  const times: [number[], number[]] = [[], []];
  for (let i = 0; i < CALLS + WARM_UP; i++) {
    // The two take turns at being first.
    for (const side of i % 2 ? [0, 1] : [1, 0]) {
      const start = performance.now();
      await calls[side]();
      if (i >= WARM_UP) times[side].push((performance.now() - start) * 1000);
    }
  }
  theirs.close();
  client.socket.close();
  await server.close();
  rmSync(data, { recursive: true, force: true });
  const [a, b] = times.map(median);
  return ratioOf('request: there and back / ws with protobufjs, µs', a, b, MAX_RATIO);
}

if (process.argv[1] === import.meta.filename) console.log(await benchRequests());
