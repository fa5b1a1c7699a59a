import { RuneLO } from '#config/table/gear';
import { ActivityModule } from '#module/activity/ActivityModule';
import { RuneModule } from '#module/rune/RuneModule';

/** The rune that the player wants to exchange (`placed`), and the one to get for it. */
export interface RunePicks {
  readonly uuid: string;
  readonly placed: RuneLO;
  readonly wanted: RuneLO | undefined;
}

export function dropRunePicks(): void {
  ActivityModule.Ins.actOriginRuneUuid = undefined;
  ActivityModule.Ins.actTargetRuneCode = undefined;
}

/** Returns the player's choice. Drops runes that were lost or put on, and wanted ones of another level. */
export function runePicks(): RunePicks | undefined {
  const store = ActivityModule.Ins;
  const uuid = store.actOriginRuneUuid;
  const rune = uuid ? RuneModule.Ins.getRuneByUuid(uuid) : undefined;
  const placed = rune && !rune.heroUuid ? RuneLO.get(rune.code) : undefined;
  if (!uuid || !placed) {
    dropRunePicks();
    return undefined;
  }
  const wanted = RuneLO.get(store.actTargetRuneCode ?? 0);
  if (wanted && wanted.code !== placed.code && wanted.level === placed.level) return { uuid, placed, wanted };
  store.actTargetRuneCode = undefined;
  return { uuid, placed, wanted: undefined };
}
