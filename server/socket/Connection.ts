import type { WebSocket } from 'ws';
import { type MessageInfo, Protocol } from '#proxy/define/Protocol';
import { ProtocolId } from '#proxy/proto/protocol';
import { QuickLZ } from '#runtime/codec/QuickLZ';
import { BufferUtils } from '#runtime/codec/wire/BufferUtils';
import { WireError } from '#runtime/codec/wire/WireError';
import { Dictionary } from '#runtime/Dictionary';
import { settlePromises } from '#runtime/settlePromises';
import { demand, ErrorCode, Refusal } from '../ErrorCode';
import type { Player } from '../game/Player';
import type { Route, Routes } from '../game/Routes';
import type { World } from '../game/World';
import type { Faults } from './Faults';
import { type ClientFrame, isGenuine, readClientFrame, writeReply } from './frames';
import { Line } from './Line';

/** Shorter messages hardly get smaller. */
const WORTH_PACKING = 300;

/** A client that asks faster than it is answered has to wait: no more requests than this are taken in. */
const MOST_WAITING = 64;

/** No client has more to name at once. */
const LONGEST_LIST = 1000;

/** One client. Its requests are answered one after the other. */
export class Connection {
  /** Once somebody has logged in to the game. */
  player: Player | undefined;
  private readonly line: Line;
  private last: Promise<void> = Promise.resolve();
  /** Requests that were taken in and have no answer yet. */
  private waiting = 0;

  constructor(
    socket: WebSocket,
    /** The login server takes logins and nothing else, the game server all the rest. */
    private readonly isLoginServer: boolean,
    /** The name by which the client has reached us. */
    readonly host: string,
    readonly world: World,
    private readonly routes: Routes,
    private readonly faults: Faults,
  ) {
    this.line = new Line(socket, faults);
    socket.on('message', (data, isBinary) => {
      const bytes = isBinary ? (data as Buffer) : new Uint8Array();
      if (++this.waiting === MOST_WAITING) socket.pause();
      this.last = this.last.then(async () => {
        await this.receive(bytes);
        // Others have their turn before its next one.
        if (this.waiting > 1) await settlePromises();
        if (--this.waiting < MOST_WAITING && socket.isPaused) socket.resume();
      });
    });
    socket.on('error', (error) => world.log(`A connection failed: ${error.message}`));
    socket.on('close', () => {
      if (this.player) world.leave(this.player);
    });
  }

  get isOpen(): boolean {
    return this.line.isOpen;
  }

  push(message: object): void {
    const info = Protocol.infoOf(message);
    this.send(info, 0, encode(info, message));
  }

  /** Nothing that still comes counts. */
  close(): void {
    this.player = undefined;
    this.line.close();
  }

  private async receive(bytes: Uint8Array): Promise<void> {
    if (!this.line.isOpen) return;
    const { log } = this.world;
    let frame: ClientFrame;
    try {
      frame = readClientFrame(bytes);
    } catch {
      log(`A damaged frame of ${bytes.length} bytes`);
      return;
    }
    const route = this.routes.find(frame.module, frame.cmd);
    if (route) this.send(route.reply, frame.ssid, await this.answer(route, frame));
    else log(`No such request: module ${frame.module}, command ${frame.cmd}`);
  }

  /** Every request that can be read gets an answer, whatever goes wrong. */
  private async answer(route: Route, frame: ClientFrame): Promise<Uint8Array> {
    const { log, settings } = this.world;
    try {
      if (!isGenuine(frame, settings.framePrefix)) throw new Refusal(ErrorCode.BadSignature);
      const isLogin = frame.module === ProtocolId.Login;
      if (isLogin !== this.isLoginServer) throw new Refusal(ErrorCode.NotLoggedIn);
      if (this.faults.pick('refuse')) throw new Refusal(ErrorCode.Busy);
      const request = BufferUtils.decode(route.request.type, frame.payload);
      demand(hasShortLists(request));
      return encode(route.reply, await this.handle(route, request));
    } catch (error) {
      const err = codeOf(error);
      log(`${route.name} refused: ${ErrorCode[err]}`);
      if (err === ErrorCode.Broken) log(String((error as Error).stack));
      return encode(route.reply, { err });
    }
  }

  private async handle({ name, inGame, atDoor }: Route, request: object): Promise<object> {
    if (atDoor) return atDoor(this, request);
    const { player } = this;
    if (!player) throw new Refusal(ErrorCode.NotLoggedIn);
    if (!inGame) {
      this.world.log(`No handler yet: ${name}`);
      return {};
    }
    return this.world.answer(player, inGame, request);
  }

  private send({ module, cmd }: MessageInfo, ssid: number, bytes: Uint8Array): void {
    const packed = bytes.length < WORTH_PACKING ? bytes : QuickLZ.compress(bytes);
    const compressed = packed.length < bytes.length;
    const payload = compressed ? packed : bytes;
    const cuts = ssid && this.faults.pick('split') ? this.anyCuts(payload.length) : undefined;
    const frames = writeReply({ module, cmd, ssid, payload, compressed }, cuts);
    // One part decides what becomes of an answer: else long ones would hardly ever come through.
    for (const [part, frame] of frames.entries()) this.line.send(frame, ssid !== 0 && part === 0);
  }

  private anyCuts(length: number): number[] {
    const cuts = Array.from({ length: 1 + this.faults.below(4) }, () => this.faults.below(length + 1));
    return cuts.sort((a, b) => a - b);
  }
}

function hasShortLists(value: object): boolean {
  if ('length' in value && Number(value.length) > LONGEST_LIST) return false;
  const members = value instanceof Dictionary ? value.getValues() : Object.values(value);
  return members.every((member) => typeof member !== 'object' || !member || hasShortLists(member));
}

function encode({ type }: MessageInfo, message: object): Uint8Array {
  return BufferUtils.encode(message, type).finish();
}

function codeOf(error: unknown): ErrorCode {
  if (error instanceof Refusal) return error.code;
  return error instanceof WireError ? ErrorCode.BadRequest : ErrorCode.Broken;
}
