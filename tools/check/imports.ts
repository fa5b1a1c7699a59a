/**
 * Reports imports that break the rules. The folders of the engine and the framework are layers, and each imports only
 * from lower ones. Neither they nor `core` nor a widget in `component` imports a feature, a store never imports a
 * screen, a screen never imports a proxy, and server/ and tables/ import only code that draws nothing. Outside the
 * features there are no circular imports.
 */
import { readdirSync, readFileSync } from 'node:fs';
// The rules name folders with slashes, on each system.
import { dirname, join } from 'node:path/posix';

const root = new URL('../../', import.meta.url);

/** The layers of the engine and the framework, lowest first. A file belongs to the first layer with its folder. */
const layers: string[][] = [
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
/** Index of the highest layer that draws nothing. The server and the sample game may use the layers up to it. */
const HIGHEST_SHARED_LAYER = 3;

const layerOf = (file: string) => layers.findIndex((folders) => folders.some((f) => file.startsWith(f)));
const isScreen = (file: string) =>
  /^src\/(component\/|module\/.*\/(view|views|items|component|show)\/)/.test(file);
const isStore = (file: string) => /^src\/module\/.*(Module|Mgr)\.ts$/.test(file) && !isScreen(file);

/** The reason why `from` must not import `to`; undefined if it may. */
function refusal(from: string, to: string): string | undefined {
  const fromLayer = layerOf(from);
  const toLayer = layerOf(to);
  if (fromLayer >= 0 && to.startsWith('src/') && toLayer < 0)
    return 'the engine or the framework imports a feature';
  if (fromLayer >= 0 && toLayer > fromLayer) return 'a layer imports a higher layer';
  if (
    /^(server|tables)\//.test(from) &&
    to.startsWith('src/') &&
    (toLayer < 0 || (toLayer > HIGHEST_SHARED_LAYER && !to.startsWith('src/core/')))
  )
    return 'server and tables may only import code that draws nothing';
  if (from.startsWith('src/core/') && to.startsWith('src/module/')) return 'core imports a feature';
  if (from.startsWith('src/component/') && to.startsWith('src/module/'))
    return 'a shared widget imports a feature: let the feature pass in what the widget needs';
  if (isStore(from) && isScreen(to)) return 'a store imports a screen: use a view reference';
  if (isScreen(from) && to.startsWith('src/proxy/proxy/')) return 'a screen talks to a proxy: ask its store';
  return undefined;
}

function resolve(from: string, spec: string): string | undefined {
  if (spec.startsWith('.')) return `${join(dirname(from), spec).replace(/\.ts$/, '')}.ts`;
  const outside = /^#(assets|tables|server|tests)\//.exec(spec);
  if (outside) return `${spec.slice(1)}.ts`;
  return spec.startsWith('#') ? `src/${spec.slice(1)}.ts` : undefined;
}

function* sources(folder: string): Generator<string> {
  for (const entry of readdirSync(new URL(folder, root), { withFileTypes: true })) {
    const path = `${folder}/${entry.name}`;
    if (entry.isDirectory()) yield* sources(path);
    else if (path.endsWith('.ts')) yield path;
  }
}

/** The imports of a file, and whether each is needed when the file loads. Types aren't. */
function importsOf(file: string): { spec: string; target: string; needed: boolean }[] {
  const text = readFileSync(new URL(file, root), 'utf8');
  // Dynamic imports don't count, as view references load a screen when it is first opened.
  const lines = text.matchAll(/^(?:import|export)\s(?:([^;'"]*?)\sfrom\s+)?['"]([^'"]+)['"]/gm);
  return [...lines].flatMap(([, names = '', spec]) => {
    const target = resolve(file, spec);
    const onlyTypes = /^type\s/.test(names) || /^\{(\s*type\s[^,}]+,?)+\s*\}$/.test(names);
    return target ? [{ spec, target, needed: !onlyTypes }] : [];
  });
}

const faults: string[] = [];
const neededImports = new Map<string, string[]>();
for (const folder of ['src', 'server', 'tables']) {
  for (const file of sources(folder)) {
    const imports = importsOf(file);
    for (const { spec, target } of imports) {
      const why = refusal(file, target);
      if (why) faults.push(`${file}: ${spec}: ${why}`);
    }
    const needed = imports.filter((i) => i.needed).map((i) => i.target);
    if (!file.startsWith('src/module/')) neededImports.set(file, needed);
  }
}

/** Files that are known to be in no unreported circle. */
const checked = new Set<string>();
function findCircles(file: string, path: string[]): void {
  const start = path.indexOf(file);
  if (start >= 0) faults.push(`Circular import: ${[...path.slice(start), file].join(' → ')}`);
  if (start >= 0 || checked.has(file)) return;
  for (const next of neededImports.get(file) ?? []) findCircles(next, [...path, file]);
  checked.add(file);
}
for (const file of neededImports.keys()) findCircles(file, []);

if (faults.length) {
  console.error(`Imports that break the rules:\n${faults.join('\n')}`);
  process.exit(1);
}
