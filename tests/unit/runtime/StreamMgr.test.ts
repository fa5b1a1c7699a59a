import { describe, expect, it } from 'vitest';
import { Dictionary } from '#runtime/Dictionary';
import { List } from '#runtime/List';
import { StreamMgr } from '#runtime/StreamMgr';

class Account {
  name = '';
  last?: number;
  greet(): string {
    return `Hello ${this.name}`;
  }
}

class Settings {
  volume: number | undefined = 0.7;
  accounts = new List<Account>();
  main: Account | null = null;
  onChange = () => 'kept';
}

class Stranger {
  secret = 1;
}

StreamMgr.register(Account);
StreamMgr.register(Settings, { accounts: Account });

const account = (name: string) => Object.assign(new Account(), { name });
const dictionary = (...entries: [string | number, unknown][]) => {
  const result = new Dictionary();
  for (const [key, value] of entries) result.add(key, value);
  return result;
};

it.each<[string, unknown]>([
  ['a text', '剑 "quoted" \u2028'],
  ['a number', -0.25],
  ['odd numbers', [Number.NaN, Number.NEGATIVE_INFINITY, 2 ** 63]],
  ['plain data', { isSkip: true, none: null, lists: [[], [1, undefined, 'x']], 3: {} }],
  ['plain data that looks like a record', { $: 'Account', v: { $: 1 } }],
  ['a list of lists', List.of<unknown>(List.of(1), [2], List.of())],
  ['a dictionary', dictionary(['b', 1], [7, List.of(2)], [9007199254740991, { x: 1 }], ['a', undefined])],
  [
    'a record in a record',
    Object.assign(new Settings(), { main: account('a'), accounts: List.of(account('b')) }),
  ],
  ['a field that was emptied', Object.assign(new Settings(), { volume: undefined })],
])('%s comes back equal', (_, value) => {
  const restored = StreamMgr.getVo(StreamMgr.getByteStr(value));
  if (value instanceof Settings) Object.assign(restored as Settings, { onChange: value.onChange });
  expect(restored).toStrictEqual(value);
  if (value instanceof Dictionary) expect((restored as Dictionary).getKeys()).toEqual(value.getKeys());
});

it('gives fields that an old text lacks the defaults of their class', () => {
  const old = StreamMgr.getByteStr(new Settings()).replace(/"volume":[\d.]+,/, '"dropped":1,');
  expect(StreamMgr.getVo(old)).toMatchObject({ volume: 0.7 });
  expect(StreamMgr.getVo(old)).not.toHaveProperty('dropped');
});

it('replaces values of a wrong type by the defaults, and reports them', () => {
  const fields =
    '"volume":"loud","accounts":{"$":"@list","v":[null,7,{"$":"Account","v":{"name":"a"}}]},"main":null';
  const wrong: string[] = [];
  const settings = StreamMgr.getVo(`{"$":"Settings","v":{${fields}}}`, wrong) as Settings;
  expect(settings).toMatchObject({ volume: 0.7, accounts: [{ name: 'a' }], main: null });
  expect(wrong).toHaveLength(2);
  const broken = StreamMgr.getVo('{"$":"Settings","v":{"accounts":{"length":1}}}') as Settings;
  expect(broken.accounts).toEqual(new List());
});

it("refuses to write values that it couldn't read back", () => {
  for (const value of [new Stranger(), [new Map()], { call: Symbol('x') }]) {
    expect(() => StreamMgr.getByteStr(value)).toThrow(TypeError);
  }
});

describe('a text from an untrusted source', () => {
  it.each([
    ['no text', ''],
    ['cut off', StreamMgr.getByteStr(new Settings()).slice(0, -3)],
    ['an unregistered class', '{"$":"Stranger","v":{}}'],
    ['a class of the language', '{"$":"Function","v":{"0":"return 1"}}'],
    ['a name that every object knows', '{"$":"constructor","v":{}}'],
    ['a record without fields', '{"$":"Account","v":null}'],
    ['a list whose content is no array', '{"$":"@list","v":{"length":1e9}}'],
    ['a dictionary with an odd key', '{"$":"@dictionary","v":[[{},1]]}'],
    ['a class name that is no text', '{"$":["Account"],"v":{}}'],
  ])('%s raises an error', (_, text) => {
    expect(() => StreamMgr.getVo(text)).toThrow();
  });

  it('cannot reach methods or prototypes', () => {
    const fields = '{"name":"x","greet":1,"__proto__":{"admin":true},"constructor":1}';
    const record = StreamMgr.getVo(`{"$":"Account","v":${fields}}`) as Account;
    expect(record.greet()).toBe('Hello x');
    expect(Object.getPrototypeOf(record)).toBe(Account.prototype);
    const plain = StreamMgr.getVo(fields) as object;
    expect(Object.getPrototypeOf(plain)).toBe(Object.prototype);
    expect(plain).not.toHaveProperty('admin');
    expect(({} as { admin?: boolean }).admin).toBeUndefined();
    const settings = StreamMgr.getVo('{"$":"Settings","v":{"onChange":"x"}}') as Settings;
    expect(settings.onChange()).toBe('kept');
  });
});
