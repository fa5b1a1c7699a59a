import { expect, it } from 'vitest';
import { reportFault, setFaultReporter } from '#runtime/faults';

it.each([
  ['Chrome', 'Error: x\n    at open (http://a.b/c.js?v=1:10:20)\n    at http://a.b/d.js:1:2'],
  ['Firefox and Safari', 'open@http://a.b/c.js?v=1:10:20\n@http://a.b/d.js:1:2'],
])('says where an error was thrown in %s', (_, stack) => {
  expect(placeOf(stack)).toEqual(['http://a.b/c.js?v=1', 10, 20]);
});

it('says where an error was thrown, also in a folder whose name has spaces and brackets', () => {
  const stack =
    'Error: x\n    at async Promise.all (index 0)\n    at new View (/My Games/game (1)/c.js:10:20)';
  expect(placeOf(stack)).toEqual(['/My Games/game (1)/c.js', 10, 20]);
});

function placeOf(stack: string): unknown[] {
  let place: unknown[] = [];
  setFaultReporter((_, ...rest) => {
    place = rest.slice(0, 3);
  });
  reportFault(Object.assign(new Error('x'), { stack }));
  return place;
}
