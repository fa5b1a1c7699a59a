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
import type { World } from '../game/World';
import type { Faults } from './Faults';
import { type ClientFrame, isGenuine, readClientFrame, writeReply } from './frames';
import { Line } from './Line';
import type { Route, Routes } from './Routes';

/** Minimum bytes of messages to compress. Shorter ones hardly get smaller. */
const MIN_COMPRESSED = 300;

/** Number of unanswered requests at which the socket is paused. */
const MAX_PENDING = 64;

/** Maximum length of lists in requests. */
const MAX_LIST_LENGTH = 1000;

/** A client's connection. Its requests are answered one after the other. */
export class Connection {
  /** The player, once in the game. */
  player: Player | undefined;
  /** Resolves when all requests that have arrived are answered. */
  lastAnswer: Promise<void> = Promise.resolve();
  private readonly line: Line;
  /** Number of unanswered requests. */
  private pending = 0;

  constructor(
    socket: WebSocket,
    /** Whether the client is connected to the login server, which accepts only logins, or to the game server. */
    private readonly isLoginServer: boolean,
    /** Host name and port that the client has used. */
    readonly host: string,
    readonly world: World,
    private readonly routes: Routes,
    private readonly faults: Faults,
  ) {
    this.line = new Line(socket, faults);
    socket.on('message', (data, isBinary) => {
      const bytes = isBinary ? (data as Buffer) : new Uint8Array();
      if (++this.pending === MAX_PENDING) socket.pause();
      this.lastAnswer = this.lastAnswer.then(async () => {
        await this.receive(bytes);
        // Lets the requests of other clients be handled before the next one.
        if (this.pending > 1) await settlePromises();
        if (--this.pending < MAX_PENDING && socket.isPaused) socket.resume();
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

  /** Closes the connection. Requests that still arrive are ignored. */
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
      log(`Ignored a damaged frame of ${bytes.length} bytes`);
      return;
    }
    const route = this.routes.find(frame.module, frame.cmd);
    if (route) this.send(route.reply, frame.ssid, await this.answer(route, frame));
    else log(`Unknown request: module ${frame.module}, command ${frame.cmd}`);
  }

  /** Handles a request and returns the encoded reply. Any error becomes a reply with its code. */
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
    const packed = bytes.length < MIN_COMPRESSED ? bytes : QuickLZ.compress(bytes);
    const compressed = packed.length < bytes.length;
    const payload = compressed ? packed : bytes;
    const cuts = ssid && this.faults.pick('split') ? this.randomCuts(payload.length) : undefined;
    const frames = writeReply({ module, cmd, ssid, payload, compressed }, cuts);
    // Only the first part can have a fault. With one chance for each part, long replies would hardly ever arrive.
    for (const [part, frame] of frames.entries()) this.line.send(frame, ssid !== 0 && part === 0);
  }

  private randomCuts(length: number): number[] {
    const cuts = Array.from({ length: 1 + this.faults.below(4) }, () => this.faults.below(length + 1));
    return cuts.sort((a, b) => a - b);
  }
}

function hasShortLists(value: object): boolean {
  if ('length' in value && Number(value.length) > MAX_LIST_LENGTH) return false;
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
