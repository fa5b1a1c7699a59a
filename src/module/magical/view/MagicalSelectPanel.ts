import { MagicalLO } from '#config/table/magicals';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { MagicalType } from '#proxy/proto/MagicalProto';
import type { MagicalChoice } from '../items/MagicalSelectPanelItem';
import { MagicalModule, MagicalModuleEventType } from '../MagicalModule';
import { magicalRequests } from '../magicalRequests';
import { colorOf } from '../order';

export interface MagicalSelectData {
  heroUuid: string;
  /** Numbered team in which the hero is to wear the artifact. */
  teamId?: number;
}

/** The artifacts that a hero can put on, the best first. */
export class MagicalSelectPanel extends BasePanel<MagicalSelectData> {
  override skinName = 'magical/prefabs/magicalSelectView';
  private readonly ui = this.parts({ ScrollView: ScrollerListComponent });
  private params: MagicalSelectData = { heroUuid: '' };

  override initRunData(params: MagicalSelectData): void {
    this.params = params;
    this.ui.ScrollView.setData([]);
    this.draw();
  }

  override addEvents(): void {
    this.hear(MagicalModule.Ins, MagicalModuleEventType.MagicalListUpdate, this.draw);
  }

  private draw(): void {
    const rows = [...MagicalModule.Ins.uuid2MagicalMap.values()]
      .filter((record) => this.isFree(record))
      .sort(
        (a, b) =>
          colorOf(b) - colorOf(a) || b.starLevel - a.starLevel || b.level - a.level || a.code - b.code,
      )
      .map((magicalInfo): MagicalChoice => ({ magicalInfo, onClick: (record) => this.pick(record) }));
    this.ui.ScrollView.setData(rows, { keepPlace: true });
  }

  private isFree({ uuid, code, heroUuid }: Magical_GameDef_S2C): boolean {
    const { teamId } = this.params;
    if (MagicalLO.get(code)?.type !== MagicalType.Normal) return false;
    return !(teamId ? BattleFormationModule.Ins.getTeamMagical(teamId, uuid).heroUuid : heroUuid);
  }

  private pick({ uuid }: Magical_GameDef_S2C): void {
    const { heroUuid, teamId } = this.params;
    const { gate } = teamId ? BattleFormationModule.Ins : magicalRequests;
    if (gate.mustWait()) return;
    this.close();
    if (teamId) BattleFormationModule.Ins.teamHeroChangeMaigcal(teamId, heroUuid, uuid);
    else magicalRequests.putOn(uuid, heroUuid);
  }
}
