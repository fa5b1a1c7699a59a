import { expect, it } from 'vitest';
import { faultOfName, joinName, LONGEST_NAME, NameFault, shownName } from '#rules/player/roleNames';

it.each([
  ['', NameFault.Empty],
  ['a b', NameFault.Special],
  ['小熊！', NameFault.Special],
  ['<b>Anna</b>', NameFault.Special],
  ['🐻', NameFault.Special],
  ['a'.repeat(LONGEST_NAME + 1), NameFault.Long],
  ['a'.repeat(LONGEST_NAME), undefined],
  ['小熊2', undefined],
  ['123', undefined],
])('"%s" as a name: %s', (name, fault) => {
  expect(faultOfName(name)).toBe(fault);
});

it.each([
  ['勇敢的', '小熊'],
  ['Brave', 'Bear Cub'],
  ['Mysterious', 'Blacksmith'],
  ['Windchasing', 'Extraordinary Person'],
])('%s and %s make a valid name', (first, last) => {
  expect(faultOfName(joinName(first, last))).toBeUndefined();
});

it('a name from outside is shown on one line, without invisible characters, and shortened', () => {
  expect(shownName('An\u202ena\n\u0000 🐻')).toBe('Anna 🐻');
  expect(shownName('长'.repeat(5000)).length).toBeLessThan(30);
  expect(shownName(undefined)).toBe('');
});
