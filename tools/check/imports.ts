/**
 * Refuses imports that break the house rules: a floor of the ground imports only the floors above it in this list;
 * neither the ground nor `core` nor a widget in `component` imports a feature, a store never imports a screen and a
 * screen never a proxy, and server/ and tables/ take only what draws nothing. Only stores may load each other in
 * circles.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';

const root = join(import.meta.dirname, '../..');

/** The floors of the ground, lowest first. A file belongs to the first floor whose folder holds it. */
const floors: string[][] = [
  ['src/runtime/'],
  ['src/proxy/proto/', 'src/proxy/define/'],
  ['src/config/'],
  ['src/rules/'],
  ['src/engine/'],
  ['src/core/constant/', 'src/core/utils/'],
  ['src/extension/'],
  ['src/framework/view/'],
  ['src/framework/service/'],
  ['src/framework/battle/'],
];
/** The floors up to here draw nothing: the server and the sample game stand on them too. */
const SHARED = 3;

const floorOf = (file: string) => floors.findIndex((folders) => folders.some((f) => file.startsWith(f)));
const isScreen = (file: string) =>
  /^src\/(component\/|module\/.*\/(view|views|items|component|show)\/)/.test(file);
const isStore = (file: string) => /^src\/module\/.*(Module|Mgr)\.ts$/.test(file) && !isScreen(file);

/** Says why `from` must not import `to`, or nothing when it may. */
export function refusal(from: string, to: string): string | undefined {
  const here = floorOf(from);
  const there = floorOf(to);
  if (here >= 0 && to.startsWith('src/') && there < 0) return 'the ground imports a feature';
  if (here >= 0 && there > here) return 'a floor imports a higher floor';
  if (
    /^(server|tables)\//.test(from) &&
    to.startsWith('src/') &&
    (there < 0 || (there > SHARED && !to.startsWith('src/core/')))
  )
    return 'server and tables import only what draws nothing';
  if (from.startsWith('src/core/') && to.startsWith('src/module/')) return 'core imports a feature';
  if (from.startsWith('src/component/') && to.startsWith('src/module/'))
    return 'a shared widget imports a feature: let that hand in what it needs';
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
    const needed = imports.filter((i) => i.needed).map((i) => i.target);
    if (!file.startsWith('src/module/')) ties.set(file, needed);
  }
}

/** Only stores may need each other. */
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
