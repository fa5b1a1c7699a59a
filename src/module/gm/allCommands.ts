import { ModuleOpenLO } from '#config/table/guide';
import { JumpMgr } from '#framework/service/JumpMgr';
import { type GMCommandVo, GMTab } from './GMCommandVo';
import { GMModule } from './GMModule';

const files = import.meta.glob<{ default: readonly GMCommandVo[] }>('/src/module/*/commands.ts');
let loading: Promise<readonly GMCommandVo[]> | undefined;

/** A feature that is broken at the moment takes no other's commands away. */
async function load(): Promise<readonly GMCommandVo[]> {
  const loaded = await Promise.allSettled(Object.values(files).map((file) => file()));
  return loaded.flatMap((result) => {
    if (result.status === 'fulfilled') return result.value.default;
    GMModule.Ins.logError('Commands that cannot be loaded', result.reason);
    return [];
  });
}

/** A way into each feature, whether it has opened or not. */
const entrances = (): GMCommandVo[] =>
  ModuleOpenLO.store.getValues().map(({ moduleId, name }) => ({
    caption: name,
    tab: GMTab.Entrances,
    run: () => JumpMgr.Ins.jumpTo(moduleId),
  }));

/** What stands on a tab of the console. */
export async function commandsOn(tab: GMTab): Promise<GMCommandVo[]> {
  loading ??= load();
  const all = [...(await loading), ...entrances()];
  if (tab === GMTab.Favourites) return all.filter(({ caption }) => GMModule.Ins.isFavourite(caption));
  return all.filter((command) => (command.tab ?? GMTab.Debug) === tab);
}
