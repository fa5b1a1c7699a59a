import { HeroFormationChangePosItemComp } from '#component/hero/HeroFormationChangePosItemComp';
import { professionOf, setUpProfessions } from '#component/hero/professionTabs';
import { HeroLO } from '#config/table/heroes';
import { GameButton } from '#extension/game/GameButton';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import type { CanyonFormationHeroData } from '#module/canyon/items/CanyonFormationHeroItemItem';
import { openRules } from '#module/common/openRules';
import { ofProfession } from '#module/formation/candidates';
import { GuildBaseView } from '#module/guild/view/GuildBaseView';
import { Feature } from '#proxy/proto/CommonProto';

export interface ShownHero {
  /** Unique in the list. */
  readonly uuid: string;
  readonly code: number;
  readonly level: number;
  /** Position in the team; 0 if the hero isn't in it. */
  readonly pos?: number;
  readonly starLevel: number;
  readonly dermaCode: number;
  readonly sectionLevel?: number;
}

export interface GuildWarFormationShowData {
  readonly heroList: Iterable<ShownHero>;
  /** Called when a hero is tapped. */
  readonly onClickItemCb?: () => void;
}

/** Sorts the team first, by position, then the other heroes by quality, level and stars. */
function compare(a: ShownHero, b: ShownHero): number {
  const last = Number.POSITIVE_INFINITY;
  const [posA, posB] = [a.pos || last, b.pos || last];
  if (posA !== posB) return posA - posB;
  const color = ({ code }: ShownHero) => HeroLO.get(code)?.color ?? 0;
  return color(b) - color(a) || b.level - a.level || b.starLevel - a.starLevel || a.code - b.code;
}

/** Shows a locked team, which the player can't change. */
export class GuildWarFormationShowView extends GuildBaseView<GuildWarFormationShowData> {
  override skinName = 'guild_war/prefabs/view/guild_war_formation_show_view';
  override isOpaque = true;
  private readonly ui = this.parts({
    formation: HeroFormationChangePosItemComp,
    filterTabBar: TabBarComponent,
    content: ScrollerListComponent,
    helpBtn: GameButton,
  });
  private heroes: readonly ShownHero[] = [];
  private onTouch: (() => void) | undefined;

  override updateView(data?: GuildWarFormationShowData): void {
    if (!data) return;
    const { formation, filterTabBar } = this.ui;
    this.heroes = [...data.heroList].sort(compare);
    this.onTouch = data.onClickItemCb;
    const heroByUuid = new Map(this.heroes.map((hero) => [hero.uuid, hero]));
    formation.setData({
      uuid2PosMap: Object.fromEntries(this.heroes.flatMap(({ uuid, pos }) => (pos ? [[uuid, pos]] : []))),
      getHeroInfoFunc: (uuid) => heroByUuid.get(uuid),
    });
    setUpProfessions(filterTabBar);
    this.showHeroes();
  }

  override addEvents(): void {
    this.ui.filterTabBar.onItemSelectCallback = () => this.showHeroes();
    this.onTap(this.ui.helpBtn, () => openRules(Feature.Formation));
  }

  private showHeroes(): void {
    const { content, filterTabBar, formation } = this.ui;
    const shown = ofProfession(this.heroes, professionOf(filterTabBar));
    content.setData(
      shown.map((hero): CanyonFormationHeroData => {
        const { uuid, level } = hero;
        return {
          hero,
          level,
          formationPos: formation.getCurPosByUuid(uuid),
          onSelect: () => this.onTouch?.(),
        };
      }),
      { keepPlace: true },
    );
  }
}
