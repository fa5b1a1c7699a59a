import { storage } from '#engine/host/storage';
import { LogMgr } from '#framework/runtime/LogMgr';
import { StreamMgr } from '#framework/runtime/StreamMgr';
import { single } from '#framework/runtime/single';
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

  getData<T>(name: string): T | undefined {
    return this.withUser(CANNOT_READ, () => this.read<T>(this.getUserKey(name)));
  }

  /** A missing value stores nothing. */
  saveData(name: string, value: unknown): void {
    this.withUser(CANNOT_SAVE, () => this.write(this.getUserKey(name), value));
  }

  getBaseTypeData(name: string): number | string | undefined {
    const entry = this.getData<UserCacheVo>(name);
    if (!(entry instanceof UserCacheVo)) return undefined;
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

  getGlobalData<T>(name: string): T | undefined {
    return this.read<T>(this.getGlobalKey(name));
  }

  saveGlobalData(name: string, value: unknown): void {
    this.write(this.getGlobalKey(name), value);
  }

  getTodayData<T>(name: string): T | undefined {
    return this.withUser(CANNOT_READ, () => this.read<T>(this.getUserTodayKey(name)));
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

  private read<T>(key: string): T | undefined {
    const text = storage.getItem(key);
    if (!text) return undefined;
    try {
      return StreamMgr.getVo(text) as T;
    } catch (error) {
      LogMgr.logWarning(`The stored entry ${key} is damaged and counts as missing`, error);
      return undefined;
    }
  }

  private write(key: string, value: unknown): void {
    if (value !== undefined && value !== null) storage.setItem(key, StreamMgr.getByteStr(value));
  }
}
