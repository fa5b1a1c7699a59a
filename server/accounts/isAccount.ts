import type { AccountRecord, Role } from './Account';

type Example<T> = { readonly [K in keyof T]: T[K] };

const accountExample: Example<AccountRecord> = { name: '', password: '', session: '', recent: [], roles: {} };
const roleExample: Example<Role> = {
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

/** Whether a parsed file has the shape of an account. */
export function isAccount(value: unknown): value is AccountRecord {
  return (
    isLike(value, accountExample) && Object.values(value.roles).every((each) => isLike(each, roleExample))
  );
}

function isLike<T extends object>(value: unknown, example: T): value is T {
  if (typeof value !== 'object' || value === null) return false;
  return Object.entries(example).every(([name, wanted]) => {
    const found = (value as Record<string, unknown>)[name];
    return typeof found === typeof wanted && found !== null && Array.isArray(found) === Array.isArray(wanted);
  });
}
