import { ModuleOpenLO } from '#config/table/guide';
import { JumpMgr } from '#framework/service/JumpMgr';
import { type GMCommandVo, GMTab } from './GMCommandVo';
import { GMModule } from './GMModule';

const files = import.meta.glob<{ default: readonly GMCommandVo[] }>('/src/module/*/commands.ts');
let loading: Promise<readonly GMCommandVo[]> | undefined;

/** Loads the commands of all features. If one fails to load, the others still show. */
async function load(): Promise<readonly GMCommandVo[]> {
  const loaded = await Promise.allSettled(Object.values(files).map((file) => file()));
  return loaded.flatMap((result) => {
    if (result.status === 'fulfilled') return result.value.default;
    GMModule.Ins.logError('Failed to load the console commands of a feature', result.reason);
    return [];
  });
}

/** Commands that open each feature, even a locked one. */
const entrances = (): GMCommandVo[] =>
  ModuleOpenLO.store.getValues().map(({ moduleId, name }) => ({
    caption: name,
    tab: GMTab.Entrances,
    run: () => JumpMgr.Ins.jumpTo(moduleId),
  }));

/** Commands on a tab of the console. */
export async function commandsOn(tab: GMTab): Promise<GMCommandVo[]> {
  loading ??= load();
  const everyCommand = [...(await loading), ...entrances()];
  if (tab === GMTab.Favourites)
    return everyCommand.filter(({ caption }) => GMModule.Ins.isFavourite(caption));
  return everyCommand.filter((command) => (command.tab ?? GMTab.Debug) === tab);
}
