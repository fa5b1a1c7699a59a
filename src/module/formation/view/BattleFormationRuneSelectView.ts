import type { RuneChoice } from '#module/rune/items/RuneShowItemComp';
import { RuneModule } from '#module/rune/RuneModule';
import { rowOfRune, runesLeft } from '#module/rune/runeValues';
import { type RuneSelectData, RuneSelectView } from '#module/rune/view/RuneSelectView';
import type { Rune_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { BattleFormationModule, BattleFormationModuleEventType } from '../BattleFormationModule';
import { runesWorn } from '../teamGear';

export interface TeamRuneSelectData extends RuneSelectData {
  /** The same as `heroUUid`, which rune slots pass under this name. */
  heroUuid?: string;
  teamId?: number;
}

/** Runes for a slot of a hero in a numbered team, including those that are worn outside of it. */
export class BattleFormationRuneSelectView extends RuneSelectView {
  private teamId = 0;

  override initRunData(data: TeamRuneSelectData): void {
    this.teamId = data.teamId ?? 0;
    super.initRunData({ ...data, heroUUid: data.heroUuid ?? data.heroUUid });
  }

  override addEvents(): void {
    const { BattleFormationInfoUpdate, ModifyBattleFormationTeamRResponse } = BattleFormationModuleEventType;
    this.hear(BattleFormationModule.Ins, ModifyBattleFormationTeamRResponse, () => this.close());
    this.hear(BattleFormationModule.Ins, BattleFormationInfoUpdate, this.onTeams);
  }

  /** The teams may have been loaded anew, as after a reconnect, and the place may hold another rune by now. */
  private onTeams(): void {
    const { pos, heroUUid } = this.params;
    const uuids = BattleFormationModule.Ins.getTeamHeroMainRuneUuids(this.teamId, heroUUid);
    this.params = { ...this.params, runeData: RuneModule.Ins.getRuneByUuid(uuids[pos] ?? '') };
    this.updateRuneList(true);
  }

  override updateRuneList(keepPlace = false): void {
    const { runeData: worn } = this.params;
    const used = runesWorn(BattleFormationModule.Ins.getMembers(this.teamId));
    const byCode = new Map<number, Rune_GameDef_S2C>();
    for (const rune of RuneModule.Ins.runeList) byCode.set(rune.code, rune);
    const free = [...byCode.values()]
      .flatMap((rune) => this.choiceOf(rune, runesLeft(rune.code, used)))
      .filter((row) => row.team?.num && this.filterLevelFunc(row) && this.filterTypeFunc(row))
      .sort((a, b) => b.level - a.level);
    this.ui.runeList.setData([...(worn ? this.choiceOf(worn, 1, true) : []), ...free], { keepPlace });
  }

  private choiceOf(runeData: Rune_GameDef_S2C, num: number, isWorn = false): RuneChoice[] {
    const { pos, heroUUid, runeData: worn } = this.params;
    const runeConfig = rowOfRune(runeData);
    if (!runeConfig) return [];
    const { level, type } = runeConfig;
    const change = () =>
      BattleFormationModule.Ins.teamHeroChangeRune(this.teamId, heroUUid, pos, isWorn ? '' : runeData.uuid);
    const team = { isWorn, num: Math.max(0, num), change };
    return [{ runeData, runeConfig, level, type, heroUUid, pos, have: worn !== undefined, team }];
  }
}
