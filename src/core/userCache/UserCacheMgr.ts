import { storage } from '#engine/host/storage';
import { LogMgr } from '#runtime/LogMgr';
import { StreamMgr } from '#runtime/StreamMgr';
import { single } from '#runtime/single';
import { UserCacheVo } from './UserCacheVo';

const CANNOT_READ = '没有登录，无法获取用户数据！';
const CANNOT_SAVE = '没有登录，无法获保存户数据！';
const CANNOT_REMOVE = '没有登录，无法删除用户数据！';

/** Data that the device keeps between runs: for a player, for a player's day, or for all players. */
export class UserCacheMgr {
  static get Ins(): UserCacheMgr {
    return single(UserCacheMgr);
  }

  /** Part of each key, so that a new version starts without data. */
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

  /** An entry that isn't an instance of `type` counts as missing, here and in the other getters. */
  getData<T>(name: string, type?: new () => T): T | undefined {
    return this.withUser(CANNOT_READ, () => this.read(this.getUserKey(name), type));
  }

  /** Stores nothing for undefined or null. */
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

  /** Returns whether the data is kept after this run. */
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

  /** Reads an entry. A damaged one is kept under another key, as a later version may be able to read it. */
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
      // The parser's message would quote the text, passwords included.
      wrong.push(error instanceof SyntaxError ? 'no JSON' : String(error));
    }
    if (wrong.length) {
      LogMgr.logWarning(`The stored entry ${key} is damaged and was set aside`, ...wrong);
      storage.setAside(key);
      // The part that could be read stays in use.
      this.write(key, value);
    }
    return value as T | undefined;
  }

  private write(key: string, value: unknown): boolean {
    return value === undefined || value === null || storage.setItem(key, StreamMgr.getByteStr(value));
  }
}
