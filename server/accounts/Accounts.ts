import { mkdirSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import type { SavedFile, SavedFiles } from '../storage/SavedFiles';
import type { Account, AccountRecord, Role } from './Account';
import { isAccount } from './isAccount';
import { checkPassword, hashKey, hashPassword, randomKey, sameSecret } from './passwords';

/** Ids up to this one belong to those whom the server plays. */
export const LAST_NEIGHBOUR = 100_000;
const FOLDER = 'accounts';
/** Stands beside that folder: the last number stays taken when its account is lost. */
const NUMBERS = 'numbers.json';
const LONGEST_NAME = 64;
/** How long the account service's login opens the login server, in milliseconds. */
const TOKEN_LIFE = 30 * 60 * 1000;

/** All accounts, each in a file of its own. */
export class Accounts {
  private readonly accounts = new Map<string, Account>();
  /** Names whose accounts are being written to the disk for the first time. */
  private readonly coming = new Set<string>();
  private readonly roles = new Map<number, { role: Role; account: Account }>();
  private readonly numbers: { lastRole: number };
  private readonly numbersFile: SavedFile;
  /** When the first player has begun; nothing until then. */
  beganDt: number | undefined;
  /** Handed in: the game's time, in whole seconds. */
  now = () => Math.floor(clock.now() / 1000);
  private readonly tokens = new Map<string, { name: string; until: number }>();

  constructor(readonly files: SavedFiles) {
    const kept = files.read(NUMBERS, areNumbers);
    this.numbers = kept ?? { lastRole: LAST_NEIGHBOUR };
    this.numbersFile = files.keep(NUMBERS, this.numbers, kept !== undefined);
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

  /** The role of any account with this id. */
  role(id: number): { role: Role; account: Account } | undefined {
    return this.roles.get(id);
  }

  allRoles(): { role: Role; account: Account }[] {
    return [...this.roles.values()];
  }

  /** Whether another role bears the name, in whatever case. */
  isNameTaken(name: string, id: number): boolean {
    const wanted = name.toLowerCase();
    return [...this.roles.values()].some(({ role }) => role.id !== id && role.name.toLowerCase() === wanted);
  }

  /** Answers why not, or nothing once the account is safe on the disk. */
  async register(name: string, password: string): Promise<string | undefined> {
    if (!name || name.length > LONGEST_NAME || /[\s\p{C}]/u.test(name)) return '账号名不合法';
    if (!password) return '密码不能为空';
    const hashed = await hashPassword(password);
    if (this.accounts.has(name) || this.coming.has(name)) return '账号已存在';
    const account = this.keep({ name, password: hashed, session: '', recent: [], roles: {} }, false);
    this.coming.add(name);
    try {
      await account.file.save();
      this.add(account);
    } catch (error) {
      // Its owner hears that it has failed, so a later retry must not bring it about.
      await account.file.remove();
      throw error;
    } finally {
      this.coming.delete(name);
    }
    return undefined;
  }

  /** Answers a token for the login server, or nothing when name or password are wrong. */
  async login(name: string, password: string): Promise<string | undefined> {
    const account = this.accounts.get(name);
    if (!account || !(await checkPassword(password, account.record.password))) return undefined;
    const now = clock.now();
    for (const [token, { until }] of this.tokens) if (until < now) this.tokens.delete(token);
    const token = randomKey();
    this.tokens.set(hashKey(token), { name, until: now + TOKEN_LIFE });
    return token;
  }

  /** The account that a token was given to, while it holds. */
  byToken(token: string): Account | undefined {
    const given = this.tokens.get(hashKey(token));
    return given && given.until >= clock.now() ? this.accounts.get(given.name) : undefined;
  }

  /** The account's role on a server, made when there is none yet. */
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

  /** The role, when the key is the one that its account was given last. */
  resume(id: number, session: string): { role: Role; account: Account } | undefined {
    const found = this.roles.get(id);
    return found && session && sameSecret(hashKey(session), found.account.record.session) ? found : undefined;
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

/** Readable where that is safe on any disk. */
function fileName(account: string): string {
  return /^[a-z0-9_-]{1,40}$/.test(account) ? `${account}.json` : `~${hashKey(account)}.json`;
}
