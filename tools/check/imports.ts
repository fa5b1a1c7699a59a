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

/** The files that a file names, and whether each is needed when it loads; a type is not. */
function importsOf(file: string): { spec: string; target: string; needed: boolean }[] {
  const text = readFileSync(join(root, file), 'utf8');
  // A screen is loaded when it is first opened, so `import('…')` in a view reference is no tie.
  const lines = text.matchAll(/^(?:import|export)\s(?:([^;'"]*?)\sfrom\s+)?['"]([^'"]+)['"]/gm);
  return [...lines].flatMap(([, names = '', spec]) => {
    const target = resolve(file, spec);
    const onlyTypes = /^type\s/.test(names) || /^\{(\s*type\s[^,}]+,?)+\s*\}$/.test(names);
    return target ? [{ spec, target, needed: !onlyTypes }] : [];
  });
}

const faults: string[] = [];
const ties = new Map<string, string[]>();
for (const folder of ['src', 'server', 'tables']) {
  for (const file of sources(folder)) {
    const imports = importsOf(file);
    for (const { spec, target } of imports) {
      const why = refusal(file, target);
      if (why) faults.push(`${file}: ${spec}: ${why}`);
    }
    if (floorOf(file) >= 0) ties.set(file, imports.filter((i) => i.needed).map((i) => i.target)); // biome-ignore format: one thought
  }
}

/** In the ground nothing runs in a circle. */
const done = new Set<string>();
function walk(file: string, path: string[]): void {
  const start = path.indexOf(file);
  if (start >= 0) faults.push(`A circle: ${[...path.slice(start), file].join(' → ')}`);
  if (start >= 0 || done.has(file)) return;
  for (const next of ties.get(file) ?? []) walk(next, [...path, file]);
  done.add(file);
}
for (const file of ties.keys()) walk(file, []);

if (faults.length) {
  console.error(`Imports that break the house rules:\n${faults.join('\n')}`);
  process.exit(1);
}
