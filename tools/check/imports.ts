/**
 * Refuses imports that break the house rules: a floor of the ground imports only the floors above it in this
 * list, the ground never imports a feature, a store never imports a screen and a screen never a proxy,
 * and server/ and tables/ take only what draws nothing.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';

const root = join(import.meta.dirname, '../..');

/** The floors of the ground, lowest first. A file belongs to the first floor whose folder holds it. */
const floors: string[][] = [
  ['src/framework/runtime/'],
  ['src/engine/'],
  ['src/config/'],
  ['src/core/constant/', 'src/core/utils/'],
  ['src/extension/'],
  ['src/framework/view/'],
  ['src/framework/service/'],
  ['src/framework/battle/'],
  ['src/proxy/proto/', 'src/proxy/define/'],
];
const drawing = ['src/engine/', 'src/extension/', 'src/framework/view/', 'src/framework/service/'];

const floorOf = (file: string) => floors.findIndex((folders) => folders.some((f) => file.startsWith(f)));
const isScreen = (file: string) => /^src\/module\/.*\/(view|views|items|component)\//.test(file);
const isStore = (file: string) => /^src\/module\/.*(Module|Mgr)\.ts$/.test(file) && !isScreen(file);

/** Says why `from` must not import `to`, or nothing when it may. */
export function refusal(from: string, to: string): string | undefined {
  const here = floorOf(from);
  const there = floorOf(to);
  if (here >= 0 && to.startsWith('src/') && there < 0) return 'the ground imports a feature';
  if (here >= 0 && there > here) return 'a floor imports a higher floor';
  if (
    /^(server|tables)\//.test(from) &&
    (drawing.some((f) => to.startsWith(f)) || (to.startsWith('src/') && there < 0))
  )
    return 'server and tables import only what draws nothing';
  if (isStore(from) && isScreen(to)) return 'a store imports a screen: use a view reference';
  if (isScreen(from) && to.startsWith('src/proxy/proxy/')) return 'a screen talks to a proxy: ask its store';
  return undefined;
}

function resolve(from: string, spec: string): string | undefined {
  if (spec.startsWith('.'))
    return `${relative(root, join(root, dirname(from), spec)).replace(/\.ts$/, '')}.ts`;
  const outside = /^#(assets|tables|server|tests)\//.exec(spec);
  if (outside) return `${spec.slice(1)}.ts`;
  return spec.startsWith('#') ? `src/${spec.slice(1)}.ts` : undefined;
}

function* sources(folder: string): Generator<string> {
  for (const entry of readdirSync(join(root, folder), { withFileTypes: true })) {
    const path = `${folder}/${entry.name}`;
    if (entry.isDirectory()) yield* sources(path);
    else if (path.endsWith('.ts')) yield path;
  }
}

const faults: string[] = [];
for (const folder of ['src', 'server', 'tables']) {
  for (const file of sources(folder)) {
    const text = readFileSync(join(root, file), 'utf8');
    // A screen is loaded when it is first opened, so `import('…')` in a view reference is no tie.
    for (const [, spec] of text.matchAll(/^\s*(?:import|export)\s[^'"]*?['"]([^'"]+)['"]/gm)) {
      const target = resolve(file, spec);
      const why = target && refusal(file, target);
      if (why) faults.push(`${file}: ${spec}: ${why}`);
    }
  }
}
if (faults.length) {
  console.error(`Imports that break the house rules:\n${faults.join('\n')}`);
  process.exit(1);
}
