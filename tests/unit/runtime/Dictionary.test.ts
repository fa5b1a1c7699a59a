import { describe, expect, it } from 'vitest';
import { Dictionary } from '#runtime/Dictionary';
import { List } from '#runtime/List';

const filled = () => new Dictionary<string | number, string>().add('b', 'B').add(7, 'seven').add('a', 'A');

it('keeps the order of insertion, also after reads by index', () => {
  const dictionary = filled();
  expect(dictionary.getKeyByIndex(1)).toBe(7);
  dictionary.add('b', 'new');
  expect(dictionary.getValueByIndex(0), 'a known key keeps its position').toBe('new');
  dictionary.remove('b');
  dictionary.add('b', 'last');
  expect([0, 1, 2, 3].map((index) => dictionary.getKeyByIndex(index))).toEqual([7, 'a', 'b', undefined]);
  expect(dictionary.removeAt(0)).toBe('seven');
  expect(dictionary.getKeys()).toEqual(['a', 'b']);
});

it.each<[string, string | number, string | number]>([
  ['a small id', 12, '12'],
  ['an id of many digits', 9007199254740991, '9007199254740991'],
])('%s is the same key as a number and as text', (_, first, second) => {
  expect(new Dictionary().add(first, 'x').add(second, 'y').getValues()).toEqual(['y']);
});

describe('frozen, as data tables are', () => {
  const dictionary = Object.freeze(filled());
  const list = Object.freeze(List.of(1, 2));
  it('can be read', () => {
    expect([dictionary.getValueByIndex(2), dictionary.get(7), list.get(1)]).toEqual(['A', 'seven', 2]);
  });

  it.each([
    ['Dictionary.add', () => (dictionary as Dictionary).add('c', 'C')],
    ['Dictionary.remove', () => (dictionary as Dictionary).remove('a')],
    ['Dictionary.clear', () => (dictionary as Dictionary).clear()],
    ['List.add', () => (list as List<number>).add(3)],
    ['List.removeAt', () => (list as List<number>).removeAt(0)],
    ['List.clear', () => (list as List<number>).clear()],
  ])('%s raises an error and changes nothing', (_, change) => {
    expect(change).toThrow(TypeError);
    expect([dictionary.length, [...list]]).toEqual([3, [1, 2]]);
  });
});
