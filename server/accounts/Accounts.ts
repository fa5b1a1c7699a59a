import { mkdirSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import type { SavedFile, SavedFiles } from '../storage/SavedFiles';
import type { Account, AccountRecord, Role } from './Account';
import { isAccount } from './isAccount';
import { checkPassword, hashKey, hashPassword, randomKey, sameSecret } from './passwords';

/** Highest id of a neighbour (a simulated player); players get higher ones. */
export const LAST_NEIGHBOUR = 100_000;
export const isNeighbour = (id: number): boolean => id <= LAST_NEIGHBOUR;
const FOLDER = 'accounts';
/** File with the last id given, so that the id of a lost account isn't given again. */
const NUMBERS_FILE = 'numbers.json';
const MAX_NAME_LENGTH = 64;
/** Milliseconds for which a login token is valid. */
const TOKEN_LIFETIME = 30 * 60 * 1000;

/** All accounts, each in a file of its own. */
export class Accounts {
  private readonly accounts = new Map<string, Account>();
  /** Names of new accounts that are still being written to the disk. */
  private readonly registering = new Set<string>();
  private readonly roles = new Map<number, { role: Role; account: Account }>();
  private readonly numbers: { lastRole: number };
  private readonly numbersFile: SavedFile;
  /** When the first role was created; undefined without any. */
  beganDt: number | undefined;
  /** The game's time in whole seconds. The world replaces this with its own clock. */
  now = () => Math.floor(clock.now() / 1000);
  private readonly tokens = new Map<string, { name: string; until: number }>();

  constructor(readonly files: SavedFiles) {
    const saved = files.read(NUMBERS_FILE, areNumbers);
    this.numbers = saved ?? { lastRole: LAST_NEIGHBOUR };
    this.numbersFile = files.keep(NUMBERS_FILE, this.numbers, saved !== undefined);
    const folder = join(files.folder, FOLDER);
    mkdirSync(folder, { recursive: true, mode: 0o700 });
    const names = readdirSync(folder).flatMap((name) => /^.+\.json(?=$|\.last$)/.exec(name) ?? []);
    for (const name of new Set(names)) {
      const isSound = (value: unknown): value is AccountRecord =>
        isAccount(value) && fileName(value.name) === name;
      const record = files.read(`${FOLDER}/${name}`, isSound);
      if (record) this.add(this.keep(record, true));
    }
  }

  get(name: string): Account | undefined {
    return this.accounts.get(name);
  }

  role(id: number): { role: Role; account: Account } | undefined {
    return this.roles.get(id);
  }

  allRoles(): { role: Role; account: Account }[] {
    return [...this.roles.values()];
  }

  /** Whether another role has this name, ignoring case. */
  isNameTaken(name: string, id: number): boolean {
    const wanted = name.toLowerCase();
    return [...this.roles.values()].some(({ role }) => role.id !== id && role.name.toLowerCase() === wanted);
  }

  /** Returns the reason why an account can't be created, or undefined once it is saved. */
  async register(name: string, password: string): Promise<string | undefined> {
    if (!name || name.length > MAX_NAME_LENGTH || /[\s\p{C}]/u.test(name)) return '账号名不合法';
    if (!password) return '密码不能为空';
    const hashed = await hashPassword(password);
    if (this.accounts.has(name) || this.registering.has(name)) return '账号已存在';
    const account = this.keep({ name, password: hashed, session: '', recent: [], roles: {} }, false);
    this.registering.add(name);
    try {
      await account.file.save();
      this.add(account);
    } catch (error) {
      // The player is told that it failed, so a later retry of the write must not create the account.
      await account.file.remove();
      throw error;
    } finally {
      this.registering.delete(name);
    }
    return undefined;
  }

  /** Returns a token for the login server, or undefined if name or password are wrong. */
  async login(name: string, password: string): Promise<string | undefined> {
    const account = this.accounts.get(name);
    if (!account || !(await checkPassword(password, account.record.password))) return undefined;
    const now = clock.now();
    for (const [token, { until }] of this.tokens) if (until < now) this.tokens.delete(token);
    const token = randomKey();
    this.tokens.set(hashKey(token), { name, until: now + TOKEN_LIFETIME });
    return token;
  }

  /** The account that a valid token was issued to. */
  byToken(token: string): Account | undefined {
    const given = this.tokens.get(hashKey(token));
    return given && given.until >= clock.now() ? this.accounts.get(given.name) : undefined;
  }

  /** Logs an account in on a game server, where it gets a role if it has none, and issues a new session key. */
  async enter(account: Account, server: number): Promise<{ role: Role; isNew: boolean; session: string }> {
    const { record } = account;
    const isNew = !record.roles[server];
    if (isNew) {
      record.roles[server] = newRole(this.numbers.lastRole + 1, this.now());
      this.addRole(account, record.roles[server]);
    }
    const session = randomKey();
    record.session = hashKey(session);
    record.recent = [server, ...record.recent.filter((other) => other !== server)];
    await account.file.save();
    return { role: record.roles[server], isNew, session };
  }

  /** The role with this id, if the key is its account's current session key. */
  resume(id: number, session: string): { role: Role; account: Account } | undefined {
    const found = this.roles.get(id);
    return found && session && sameSecret(hashKey(session), found.account.record.session) ? found : undefined;
  }

  /** Whether this account has the role. The key of a client that can't resume it is outdated then. */
  owns(name: string, id: number): boolean {
    return this.roles.get(id)?.account.record.name === name;
  }

  private keep(record: AccountRecord, isSaved: boolean): Account {
    return { record, file: this.files.keep(`${FOLDER}/${fileName(record.name)}`, record, isSaved) };
  }

  private add(account: Account): void {
    const { name, roles } = account.record;
    this.accounts.set(name, account);
    for (const role of Object.values(roles)) this.addRole(account, role);
  }

  private addRole(account: Account, role: Role): void {
    this.roles.set(role.id, { role, account });
    if (role.id > this.numbers.lastRole) {
      this.numbers.lastRole = role.id;
      this.numbersFile.touch();
    }
    this.beganDt = Math.min(this.beganDt ?? role.createDt, role.createDt);
  }
}

const areNumbers = (value: unknown): value is { lastRole: number } =>
  Number.isSafeInteger((value as { lastRole?: unknown } | null)?.lastRole);

function newRole(id: number, createDt: number): Role {
  const looks = {
    name: i18n('冒险者${0}', id),
    isNamed: false,
    level: 1,
    fightCap: 0,
    avatar: '',
    frame: '',
  };
  return { id, createDt, seenDt: createDt, ...looks, parts: {} };
}

/** File name of an account: its own name where that is safe in every file system, else a hash. */
function fileName(account: string): string {
  return /^[a-z0-9_-]{1,40}$/.test(account) ? `${account}.json` : `~${hashKey(account)}.json`;
}
