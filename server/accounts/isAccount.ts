import type { AccountRecord, Role } from './Account';

type Example<T> = { readonly [K in keyof T]: T[K] };

const account: Example<AccountRecord> = { name: '', password: '', session: '', recent: [], roles: {} };
const role: Example<Role> = {
  id: 0,
  name: '',
  isNamed: false,
  createDt: 0,
  seenDt: 0,
  level: 1,
  fightCap: 0,
  avatar: '',
  frame: '',
  parts: {},
};

/** Whether a file holds an account, and not something else that can be read too. */
export function isAccount(value: unknown): value is AccountRecord {
  return isLike(value, account) && Object.values(value.roles).every((each) => isLike(each, role));
}

function isLike<T extends object>(value: unknown, example: T): value is T {
  if (typeof value !== 'object' || value === null) return false;
  return Object.entries(example).every(([name, wanted]) => {
    const found = (value as Record<string, unknown>)[name];
    return typeof found === typeof wanted && found !== null && Array.isArray(found) === Array.isArray(wanted);
  });
}
