import { ModuleOpenLO, UnlockLO } from '#config/table/guide';
import { HangUpLO } from '#config/table/hangUp';
import { readJson } from '#framework/runtime/readJson';
import { MODULE_Common_Enum as Feature, UnlockType_Common_Enum as Need } from '#proxy/proto/CommonProto';
import { NewPlayer } from './NewPlayer';

const HOUR = 60;
/** The longest that growing for one stage may take. */
const PATIENCE = 72 * HOUR;
/** At first something new comes every few minutes. */
const [FIRST, FEW] = [20, 8];

/** Where someone who plays well gets stuck, or has to wait for too long. */
export function obstacles(random: () => number): string[] {
  const player = new NewPlayer(random);
  const faults = unreachableFeatures();
  const announced = ModuleOpenLO.store.getValues().map(({ moduleId }) => moduleId);
  let known = 0;
  let lastNews = 0;
  for (const stage of HangUpLO.store.getValues()) {
    if (player.pass(stage, PATIENCE) === undefined) {
      return [...faults, `stage ${stage.id} cannot be passed within ${PATIENCE / HOUR} hours of growth`];
    }
    const open = announced.filter((feature) => player.isOpen(feature)).length;
    if (open > known) {
      if (lastNews < FIRST && player.minutes - lastNews > FEW) {
        faults.push(`nothing new opens from minute ${lastNews.toFixed()} to ${player.minutes.toFixed()}`);
      }
      [known, lastNews] = [open, player.minutes];
    }
  }
  return faults;
}

function unreachableFeatures(): string[] {
  const last = HangUpLO.store.length;
  return UnlockLO.store
    .getValues()
    .filter(({ condition }) => {
      const [kind, stage] = readJson<number[]>(condition);
      return kind !== Need.HangUpSection || stage > last;
    })
    .map(({ id }) => `${Feature[id] ?? id} never opens`);
}
