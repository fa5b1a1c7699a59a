import { storage } from '#engine/host/storage';
import { LogMgr } from '#runtime/LogMgr';
import { StreamMgr } from '#runtime/StreamMgr';
import { single } from '#runtime/single';
import { UserCacheVo } from './UserCacheVo';

const CANNOT_READ = '没有登录，无法获取用户数据！';
const CANNOT_SAVE = '没有登录，无法获保存户数据！';
const CANNOT_REMOVE = '没有登录，无法删除用户数据！';

/** What the device keeps from run to run: for the player, for the player's day, and for everybody. */
export class UserCacheMgr {
  static get Ins(): UserCacheMgr {
    return single(UserCacheMgr);
  }

  /** A new version starts from an empty key space. */
  private readonly _version = 2;
  private _userId: string | undefined;
  private _dateStr = '';

  login(playerId: string): void {
    this._userId = playerId;
  }

  logout(): void {
    this._userId = undefined;
  }

  /** The day that per-day entries belong to. */
  setDateStr(date: string): void {
    this._dateStr = date;
  }

  /** Where a class is named, an entry of another kind counts as missing. The same goes for the other readers. */
  getData<T>(name: string, type?: new () => T): T | undefined {
    return this.withUser(CANNOT_READ, () => this.read(this.getUserKey(name), type));
  }

  /** A missing value stores nothing. */
  saveData(name: string, value: unknown): void {
    this.withUser(CANNOT_SAVE, () => this.write(this.getUserKey(name), value));
  }

  getBaseTypeData(name: string): number | string | undefined {
    const entry = this.getData(name, UserCacheVo);
    if (!entry) return undefined;
    return entry.type === 'number' ? Number(entry.data) : entry.data;
  }

  saveBaseTypeData(name: string, value: number | string | undefined): void {
    if (value === undefined || value === null) return;
    const entry = new UserCacheVo();
    entry.type = typeof value === 'number' ? 'number' : 'string';
    entry.data = String(value);
    this.saveData(name, entry);
  }

  removaData(name: string): void {
    this.withUser(CANNOT_REMOVE, () => storage.removeItem(this.getUserKey(name)));
  }

  hasData(name: string): boolean {
    return this._userId !== undefined && Boolean(storage.getItem(this.getUserKey(name)));
  }

  getGlobalData<T>(name: string, type?: new () => T): T | undefined {
    return this.read(this.getGlobalKey(name), type);
  }

  /** Answers whether the device remembers it beyond this run. */
  saveGlobalData(name: string, value: unknown): boolean {
    return this.write(this.getGlobalKey(name), value);
  }

  getTodayData<T>(name: string, type?: new () => T): T | undefined {
    return this.withUser(CANNOT_READ, () => this.read(this.getUserTodayKey(name), type));
  }

  saveTodayData(name: string, value: unknown): void {
    this.withUser(CANNOT_SAVE, () => this.write(this.getUserTodayKey(name), value));
  }

  getUserKey(name: string): string {
    return `${this._userId}_${name}_${this._version}`;
  }

  getUserTodayKey(name: string): string {
    return `${this._userId}_${this._dateStr}_${name}_${this._version}`;
  }

  getGlobalKey(name: string): string {
    return `${name}_${this._version}`;
  }

  private withUser<T>(complaint: string, action: () => T): T | undefined {
    if (this._userId !== undefined) return action();
    LogMgr.logError(complaint);
    return undefined;
  }

  /** What can't be read, or not as a whole, is set aside as it is: a later version may understand it. */
  private read<T>(key: string, type?: new () => T): T | undefined {
    const text = storage.getItem(key);
    if (!text) return undefined;
    const wrong: string[] = [];
    let value: unknown;
    try {
      value = StreamMgr.getVo(text, wrong);
      if (type && !(value instanceof type)) {
        wrong.push(`no ${type.name}`);
        value = undefined;
      }
    } catch (error) {
      // What the parser says quotes the text, passwords included.
      wrong.push(error instanceof SyntaxError ? 'no JSON' : String(error));
    }
    if (wrong.length) {
      LogMgr.logWarning(`The stored entry ${key} is damaged and was set aside`, ...wrong);
      storage.setAside(key);
      // What could be read of it stays in use.
      this.write(key, value);
    }
    return value as T | undefined;
  }

  private write(key: string, value: unknown): boolean {
    return value === undefined || value === null || storage.setItem(key, StreamMgr.getByteStr(value));
  }
}
