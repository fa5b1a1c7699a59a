import { HeroArtifactModule } from '#module/hero_artifact/HeroArtifactModule';
import { pilesOf } from '#module/hero_artifact/piles';
import { type ToySelectData, ToySelectView } from '#module/hero_artifact/view/ToySelectView';
import type { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { BattleFormationModule } from '../BattleFormationModule';

export interface TeamToySelectData extends ToySelectData {
  teamId: number;
}

/** Toys for a hero in a numbered team, including those that are worn outside of it. */
export class BattleFormationArtifactSelectView extends ToySelectView<TeamToySelectData> {
  private teamId = 0;

  override initRunData(data: TeamToySelectData): void {
    this.teamId = data.teamId;
    super.initRunData(data);
  }

  protected override get toys(): HeroArtifact_GameDef_S2C[] {
    const used = BattleFormationModule.Ins.getMembers(this.teamId).map((member) => member.heroArtifactUuid);
    return pilesOf(HeroArtifactModule.Ins.artifactList.filter(({ uuid }) => !used.includes(uuid)));
  }

  protected override mustWait(): boolean {
    return BattleFormationModule.Ins.gate.mustWait();
  }

  protected override choose({ uuid }: HeroArtifact_GameDef_S2C): void {
    BattleFormationModule.Ins.teamHeroChangeArtifact(this.teamId, this.heroUuid, uuid);
  }
}
