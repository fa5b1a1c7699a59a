import { HeroArtifactLO } from '#config/table/gear';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { HeroModule } from '#module/hero/HeroModule';
import type { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroArtifactEventType, HeroArtifactModule } from '../HeroArtifactModule';
import type { ToyChoice } from '../items/ToyChoiceItem';
import { toyRequests } from '../toyRequests';

export interface ToySelectData {
  heroUuid: string;
}

const rankOf = ({ code }: HeroArtifact_GameDef_S2C) => {
  const { color = 0, sectionLevel = 0 } = HeroArtifactLO.get(code) ?? {};
  return color * 100 + sectionLevel;
};

/** List of the toys that a hero can put on, the best first. */
export class ToySelectView<D extends ToySelectData = ToySelectData> extends BasePanel<D> {
  override skinName = 'heroArtifact/prefabs/toySelectView';
  private readonly ui = this.parts({ toyList: ScrollerListComponent });
  protected heroUuid = '';

  override initRunData({ heroUuid }: D): void {
    this.heroUuid = heroUuid;
    this.ui.toyList.setData([]);
    this.draw();
  }

  override addEvents(): void {
    this.hear(HeroArtifactModule.Ins, HeroArtifactEventType.ArtifactListUpdate, this.draw);
  }

  protected get toys(): HeroArtifact_GameDef_S2C[] {
    return HeroArtifactModule.Ins.piles.filter(({ heroUuid }) => !heroUuid);
  }

  /** While the server changes a hero's toys, another choice would get lost. */
  protected mustWait(): boolean {
    return toyRequests.gate.mustWait();
  }

  protected choose(toy: HeroArtifact_GameDef_S2C): void {
    toyRequests.putOn(toy, this.heroUuid);
  }

  protected draw(): void {
    const hero = HeroModule.Ins.getHero(this.heroUuid)?.code ?? 0;
    const toys = this.toys.sort((a, b) => rankOf(b) - rankOf(a) || a.code - b.code || b.level - a.level);
    const rows = toys.map((toy): ToyChoice => {
      return {
        toy,
        hero,
        onChoose: () => {
          if (this.mustWait()) return;
          this.close();
          this.choose(toy);
        },
      };
    });
    this.ui.toyList.setData(rows, { keepPlace: true });
  }
}
