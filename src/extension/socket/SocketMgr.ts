import { keepTouch } from '#engine/input/keepTouch';
import { clock } from '#runtime/Clock';
import { BinaryReader } from '#runtime/codec/BinaryReader';
import { QuickLZ } from '#runtime/codec/QuickLZ';
import { BufferUtils } from '#runtime/codec/wire/BufferUtils';
import { LogMgr } from '#runtime/LogMgr';
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { MAX_PAYLOAD_SIZE, readServerFrame, type ServerFrame, writeRequest } from './frames';
import { maskSecrets } from './maskSecrets';
import { PendingRequests, type SentRequest } from './PendingRequests';
import type { ProtoCache } from './ProtoCache';
import { type ProtoInfo, ProtoRegistry } from './ProtoRegistry';
import { RequestQueue } from './RequestQueue';
import { failAll, tellWaiters } from './RequestWaiter';
import { SocketEventType } from './SocketEventType';
import { UnknownResults } from './UnknownResults';

/** Creates every protocol proxy, which fills the registry. */
export interface Launcher {
  init(): void;
}

/** Shows the server's error codes. */
export interface ErrorParser {
  error(module: number, cmd: number, err: number): void;
}

interface HeldReply {
  info: ProtoInfo;
  message: object;
  args: unknown[];
}

const OPENING = 0;
const OPEN = 1;
/** Close code of a connection that ended without a closing handshake. */
const ABNORMAL_CLOSURE = 1006;
/** Seconds until the failed load of a module's code is retried. */
const CODE_RETRY_DELAY = 5;
/** Maximum size of a decompressed reply in bytes. Damaged data could claim any length. */
const MAX_REPLY_SIZE = 4 << 20;

/** The client's only connection: first to the login server, then to the game server. */
export class SocketMgr extends ProtoRegistry {
  static get Ins(): SocketMgr {
    return single(SocketMgr);
  }

  /** Injected: the text that frames are signed with. */
  framePrefix = '';
  /** Injected: opens a connection. */
  openSocket: (address: string) => WebSocket = (address) => new WebSocket(address);
  /** Injected: called when a request got no reply in time, so that it is unknown whether the server carried it out. */
  onLost: (request: SentRequest) => void = () => {};
  /** Injected: called when a request finds no connection, or loses it before the reply. */
  onCut: (request: SentRequest) => void = () => {};
  /** Called for each request that is sent. Unlike listeners, they outlast the connection. */
  readonly onSent = new Set<(request: SentRequest) => void>();

  /** Requests whose answers were lost. */
  readonly unknownResults = new UnknownResults(this);
  /** While true, `connect` does nothing. */
  blockConnect = false;
  /** True during the login, when the server accepts nothing else. Other requests are queued until `letIn`. */
  isEntering = false;
  private _address = '';
  private _socket: WebSocket | undefined;
  private _proxy: Launcher | undefined;
  private _errorParser: ErrorParser | undefined;
  private readonly _reader = new BinaryReader();
  private readonly _pending = new PendingRequests();
  private _messageTimeout = 5;
  private _isHookMsg = false;
  private _responseHookStore: HeldReply[] = [];
  /** Frames that wait for the code of their protocol module, in their original order. */
  private readonly _waitingForCode = new Map<number, ServerFrame[]>();
  private readonly _ignoreHook = new Map<number, Set<number>>();
  private _timeoutId = 0;
  private readonly _queue = new RequestQueue();
  private _heardAt = 0;

  /** The first call must pass the launcher, and may pass the error display; later ones only change the address. */
  init(address: string, launcher?: new () => Launcher, errorParser?: new () => ErrorParser): void {
    this._address = address;
    if (!this._proxy) {
      if (!launcher) {
        this.logError('首次初始化时必须传入消息代理');
        return;
      }
      this._proxy = new launcher();
      this._proxy.init();
    }
    if (!this._errorParser && errorParser) this._errorParser = new errorParser();
    this.clearWaiting();
  }

  connect(_connectTimeout = 5, messageTimeout = 5): void {
    if (this.blockConnect) return;
    this._messageTimeout = messageTimeout;
    if (!this._address) {
      this.logError('没有定义链接目标，无法连接Socket');
      return;
    }
    const old = this._socket;
    if (old && old.readyState <= OPEN && sameAddress(old.url, this._address)) return;
    if (old) this.close();
    this.log('开始链接服务器：', this._address);
    let socket: WebSocket;
    try {
      socket = this.openSocket(this._address);
    } catch (error) {
      this.logError('Socket address cannot be opened', error);
      this.onFailed();
      return;
    }
    socket.binaryType = 'arraybuffer';
    socket.onopen = () => {
      this.log(`${this._address} Is Connect Success!`);
      this.dispatchEvent(SocketEventType.Connected);
    };
    socket.onclose = (event) => this.onClosed(event);
    socket.onerror = (event) => this.onFailed(event?.type);
    socket.onmessage = ({ data }) => this.onData(socket, data);
    this._socket = socket;
    this.dropHeld();
  }

  reconnect(): void {
    if (this.isConnecting()) {
      this.log('重连中。。。');
      return;
    }
    this.log('开始重连服务器。');
    this.connect();
  }

  /** Closes the connection without an event. Pending requests fail, which their waiters are told. */
  close(): void {
    const socket = this._socket;
    this._socket = undefined;
    if (socket) {
      socket.onopen = null;
      socket.onclose = null;
      socket.onerror = null;
      socket.onmessage = null;
      if (socket.readyState === OPENING || socket.readyState === OPEN) socket.close();
    }
    this.clearWaiting();
  }

  /** Whether the connection is open. */
  isConnecting(): boolean {
    return this._socket?.readyState === OPEN;
  }

  /**
   * Tells the player if there is no connection, and returns whether that is so. To be called when a tap must wait for the
   * answer to a question, and before an effect that plays ahead of the request.
   */
  tellIfOffline(): boolean {
    const isOffline = !this.isConnecting();
    if (isOffline) this.unknownResults.tellTapper(true);
    return isOffline;
  }

  /** Sends a request. The reply's handler receives `args`; a `RequestWaiter` in it is told of the end in any case. */
  send(module: number, cmd: number, message: object | undefined, args: unknown[] = []): void {
    const request: SentRequest = { module, cmd, c2s: message, args };
    if (this.unknownResults.refuse(request)) return;
    if (this.isEntering && !this.isLogin(module, cmd)) {
      // Within its touch, so that the player is told if the login fails.
      const drop = keepTouch(() => this.dropUnsent(request));
      this._queue.add(request, drop);
      this.watchTime();
      return;
    }
    if (!this.isConnecting()) {
      this.logError('没有建立连接，无法发送消息!');
      this.dropUnsent(request);
      return;
    }
    const frame = this.prepare(module, cmd, message, args);
    if (!frame) {
      failAll(args, { reason: 'unsent' });
      return;
    }
    this.watchTime();
    this._socket?.send(frame as Uint8Array<ArrayBuffer>);
    for (const call of this.onSent) call(request);
  }

  /** Ends the login: calls `first`, which may request data that the queued requests change, then sends these. */
  letIn(first: () => void): void {
    this.isEntering = false;
    first();
    for (const { request } of this._queue.take()) {
      this.send(request.module, request.cmd, request.c2s, request.args);
    }
  }

  /** Passes an error code of the server to the error display. */
  showError(module: number, cmd: number, err: number): void {
    this._errorParser?.error(module, cmd, err);
  }

  /** Closes a connection that is open but silent, with the same events as if the server had closed it. */
  giveUp(reason: string): void {
    if (!this.isConnecting()) return;
    this.close();
    this.onClosed({ code: ABNORMAL_CLOSURE, reason });
  }

  /** Simulates a failed connection. */
  testClose(): void {
    this.onFailed();
  }

  /** Exempts a command from `isHookMsg`. */
  setIgnoreHook(module: number, cmd: number): void {
    const commands = this._ignoreHook.get(module) ?? new Set();
    this._ignoreHook.set(module, commands.add(cmd));
  }

  /** While true, replies are held back. Switching it off passes them to their handlers in their original order. */
  get isHookMsg(): boolean {
    return this._isHookMsg;
  }
  set isHookMsg(value: boolean) {
    this.log('isHookMsg 22222 ', value);
    if (value === this._isHookMsg) return;
    // A handler may close the connection, which empties the list and ends this loop.
    for (let held = this._responseHookStore.shift(); held; held = this._responseHookStore.shift()) {
      this.deliver(held.info, held.message, held.args);
    }
    this._isHookMsg = value;
  }

  /** Time of the last data from the server, in seconds of the timer service's clock. */
  get heardAt(): number {
    return this._heardAt;
  }

  /** Requests without a reply yet. */
  get pending(): SentRequest[] {
    return this._pending.all;
  }
  get pendingCount(): number {
    return this._pending.size;
  }

  private prepare(
    module: number,
    cmd: number,
    message: object | undefined,
    args: unknown[],
  ): Uint8Array | undefined {
    const ssid = this._pending.next();
    if (!ssid) {
      this.logError('发生严重错误，没有可用的ssid，检查消息缓存机制或消息并发数量！');
      return undefined;
    }
    const info = this.getProtoInfo(module, cmd);
    if (!info) return undefined;
    if (this.isTwin(module, cmd, message, info.once)) {
      this.logWarning(`发送消息${this.requestName(module, cmd)}，该消息不允许并发，因此被忽略。`);
      this.unknownResults.tellTapper();
      return undefined;
    }
    const payload = message && BufferUtils.encode(message, info.classInfo).finish();
    const length = payload?.length ?? 0;
    if (length > MAX_PAYLOAD_SIZE) {
      this.logError(`发送消息${this.requestName(module, cmd)}，消息过长【len:${length}】`);
      return undefined;
    }
    this._pending.add(ssid, { module, cmd, c2s: message, args });
    if (LogMgr.enabled)
      this.log(
        `发送消息${this.requestName(module, cmd)}【ssid: ${ssid}】【len:${length}】`,
        maskSecrets(message),
      );
    return writeRequest(this.framePrefix, module, cmd, ssid, payload);
  }

  /** Whether the same request is pending, and must not be sent twice. With `once`, any with the same command counts. */
  private isTwin(module: number, cmd: number, message: object | undefined, once: boolean): boolean {
    if (!once && this.isRepeatable(module, cmd)) return false;
    return this.pending.some(
      (other) =>
        other.module === module &&
        other.cmd === cmd &&
        (once || JSON.stringify(other.c2s) === JSON.stringify(message)),
    );
  }

  private requestName(module: number, cmd: number): string {
    return `【module: ${this.getModuleName(module)}, cmd:${this.getCmdName(module, cmd)}】`;
  }

  private replyName({ size, module, cmd }: ServerFrame): string {
    return `【size:, ${size}】 【module:${this.getModuleName(module)}】 【cmd:${this.getCmdName(module, cmd)}】`;
  }

  /** Login requests are those whose replies are exempt from `isHookMsg`. */
  private isLogin(module: number, cmd: number): boolean {
    const replies = this._ignoreHook.get(module) ?? [];
    return [...replies].some((reply) => this.isReplyTo(module, cmd, reply));
  }

  private watchTime(): void {
    this._timeoutId ||= TimeMgr.Ins.callInterval(1, this.checkTimeout, this);
  }

  private checkTimeout(): void {
    const now = TimeMgr.Ins.timestamp;
    for (const { drop } of this._queue.take(now - this._messageTimeout)) drop();
    for (const ssid of this._pending.sentBefore(now - this._messageTimeout)) {
      const request = this._pending.take(ssid);
      // A listener may have closed the connection meanwhile.
      if (!request) continue;
      const { module, cmd, c2s, args } = request;
      this.logWarning(
        ` 消息超时，舍弃回调 【module:${this.getModuleName(module)}】 【cmd:${this.getCmdName(module, cmd)}】`,
      );
      if (c2s) this.logError('舍弃对象:', maskSecrets(c2s));
      this.unknownResults.add(request);
      this.dispatchEvent(SocketEventType.MsgTimeout, args);
      failAll(args, { reason: 'timeout' });
      this.onLost(request);
    }
  }

  private clearWaiting(): void {
    TimeMgr.Ins.remove(this._timeoutId);
    this._timeoutId = 0;
    const waiting = this._pending.takeAll();
    this.dropHeld();
    this.isEntering = false;
    for (const { drop } of this._queue.take()) drop();
    for (const request of waiting) this.unknownResults.add(request);
    for (const request of waiting) this.cut(request, 'closed');
  }

  /** Ends a request for which there is no connection. If a tap has caused it, the player is told why nothing happens. */
  private dropUnsent(request: SentRequest): void {
    const { module, cmd, args } = request;
    // Questions are asked again after the reconnect. If a callback waits for the answer, nothing shows until then.
    const isAwaited = args.some((arg) => typeof arg === 'function');
    if (isAwaited || !this.isQuestion(module, cmd)) this.unknownResults.tellTapper(true);
    this.cut(request, 'unsent');
  }

  private cut(request: SentRequest, reason: 'closed' | 'unsent'): void {
    failAll(request.args, { reason });
    this.onCut(request);
  }

  private dropHeld(): void {
    this._waitingForCode.clear();
    const held = this._responseHookStore;
    this._responseHookStore = [];
    for (const { args } of held) failAll(args, { reason: 'closed' });
  }

  private onClosed(event: Pick<CloseEvent, 'code' | 'reason'>): void {
    this.log(`${this._address} Is Close!`);
    this.clearWaiting();
    this.dispatchEvent(SocketEventType.Close);
    const detail = `code: ${event.code} reson: ${event.reason} link:${this._address}`;
    this.dispatchEvent(SocketEventType.ErrorMsg, 'socket close', detail);
  }

  private onFailed(type?: string): void {
    this.close();
    this.log(`${this._address} Is Error And Close!`);
    this.dispatchEvent(SocketEventType.ConnectFail);
    this.dispatchEvent(SocketEventType.ErrorMsg, 'socket error', `link:${this._address} event:${type ?? ''}`);
  }

  private async onData(socket: WebSocket, data: ArrayBuffer | Blob | string): Promise<void> {
    if (typeof data === 'string') return;
    const bytes = data instanceof ArrayBuffer ? data : await data.arrayBuffer();
    if (socket === this._socket) this.receive(new Uint8Array(bytes));
  }

  /** Processes a frame from the server. */
  receive(bytes: Uint8Array): void {
    this._heardAt = TimeMgr.Ins.timestamp;
    let frame: ServerFrame;
    try {
      frame = readServerFrame(this._reader, bytes);
    } catch {
      this.logError(`协议解析发生错误 【size:, ${bytes.length}】`);
      return;
    }
    if (!this.waitsForCode(frame)) this.take(frame);
  }

  /** Holds a frame back, and returns true, while the code of its module loads. Other modules' frames aren't delayed. */
  private waitsForCode(frame: ServerFrame): boolean {
    const { module } = frame;
    const waiting = this._waitingForCode.get(module);
    if (waiting) {
      waiting.push(frame);
      return true;
    }
    const coming = this.loadMessages(module);
    if (!coming) return false;
    const frames = [frame];
    this._waitingForCode.set(module, frames);
    void this.takeWhenLoaded(module, frames, coming);
    return true;
  }

  private async takeWhenLoaded(
    module: number,
    frames: ServerFrame[],
    coming?: Promise<unknown>,
  ): Promise<void> {
    try {
      await coming;
    } catch (error) {
      this.logWarning(`The code for ${this.getModuleName(module)} was lost`, error);
      clock.after(CODE_RETRY_DELAY, () => this.takeWhenLoaded(module, frames, this.loadMessages(module)));
      return;
    }
    // The frames came over an old connection. The new one sends all data again.
    if (this._waitingForCode.get(module) !== frames) return;
    this._waitingForCode.delete(module);
    for (const frame of frames) this.take(frame);
  }

  private take(frame: ServerFrame): void {
    if (frame.partCount <= 1) {
      this.handle(frame);
      return;
    }
    const { module, cmd, ssid } = frame;
    const name = `【module: ${this.getModuleName(module)}, cmd: ${this.getCmdName(module, cmd)}, ssid: ${ssid}】`;
    const cache = this.pendingOf(frame);
    if (!cache) {
      this.log(`重组分包协议时发现部分内容被超时舍弃，组包失败 ${name}`);
      return;
    }
    this.log(`接受到分包协议 ${name}`);
    const payload = cache.addPart(frame);
    if (payload) this.handle({ ...frame, payload });
  }

  /** The request that a frame answers. The ssid alone isn't enough: it may be damaged or in use again. */
  private pendingOf({ ssid, module, cmd }: ServerFrame): ProtoCache | undefined {
    const cache = this._pending.find(ssid);
    return cache?.module === module && this.isReplyTo(module, cache.cmd, cmd) ? cache : undefined;
  }

  private handle(frame: ServerFrame): void {
    const { size, ssid, module, cmd } = frame;
    const info = this.getProtoInfo(module, cmd);
    if (!info) {
      this.logError(`接收到消息返回，但没有找到对应的解析器 ${this.replyName(frame)}`);
      return;
    }
    const cache = this.pendingOf(frame);
    // A duplicate or late reply: its changes were applied before, or the server sends the data again.
    if (!cache && ssid && this.isReply(module, cmd)) {
      this.log(`No request waits for this reply ${this.replyName(frame)}`);
      return;
    }
    let message: { err?: number };
    try {
      const { payload, compressed } = frame;
      const bytes = payload && compressed ? QuickLZ.decompress(payload, MAX_REPLY_SIZE) : payload;
      message = BufferUtils.decode(info.classInfo, bytes ?? new Uint8Array());
    } catch {
      // The request stays pending, so that its sender is told of the timeout.
      this.logError(`协议解析发生错误 ${this.replyName(frame)}`);
      return;
    }
    const args = cache?.args ?? [];
    if (cache) this._pending.take(ssid);
    if (LogMgr.enabled) {
      const names = `module: ${this.getModuleName(module)}, cmd: ${this.getCmdName(module, cmd)}`;
      this.log(`协议解析 【${names}, size: ${size}】, ssid: ${ssid}`, maskSecrets(message));
    }
    if (message.err && message.err > 0 && !info.receiveErr) {
      this.showError(module, cmd, message.err);
      failAll(args, { reason: 'refused', err: message.err });
    } else if (this._isHookMsg && !this._ignoreHook.get(module)?.has(cmd)) {
      this._responseHookStore.push({ info, message, args });
    } else this.deliver(info, message, args);
  }

  private deliver(info: ProtoInfo, message: object, args: unknown[]): void {
    try {
      info.response?.(message as never, args);
    } catch (error) {
      this.logError('A message handler failed', error);
    }
    const { err } = message as { err?: number };
    if (err && err > 0) failAll(args, { reason: 'refused', err });
    else tellWaiters(args, (waiter) => waiter.reply(message));
  }
}

/** Ignores a trailing slash, which browsers append. */
function sameAddress(a: string, b: string): boolean {
  return a.replace(/\/$/, '') === b.replace(/\/$/, '');
}
