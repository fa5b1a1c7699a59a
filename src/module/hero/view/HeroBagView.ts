import { professionOf, setUpProfessions } from '#component/hero/professionTabs';
import { BaseView } from '#framework/view/base/BaseView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { NewHeroGetView } from '#module/common/views';
import type { CompoundR_Bag_S2C } from '#proxy/proto/BagProto';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { bagEntries, heroesForBag, isEnoughForHero } from '../bagEntries';
import { EHeroEventType, HeroModule } from '../HeroModule';
import { heroRequests } from '../heroRequests';
import type { HeroBagChip, HeroBagEntry, HeroBagHero } from '../items/HeroBagViewItem';
import { HeroQuickTrainView } from '../views';

/** Seconds to wait for a new hero's screen before other chips can be tapped again. */
const NEW_HERO_TIMEOUT = 3;

/** All heroes of the player, and the chips that can become others. */
export class HeroBagView extends BaseView {
  override skinName = 'hero/prefabs/heroBagView';
  override isOpaque = true;
  private readonly ui = this.parts({ content: ScrollerListComponent, filterTabBar: TabBarComponent });
  private heroes: Hero_GameDef_S2C[] = [];

  override initRunData(): void {
    const { filterTabBar, content } = this.ui;
    setUpProfessions(filterTabBar);
    this.heroes = heroesForBag();
    content.setData(this.cards());
  }

  override addEvents(): void {
    const { filterTabBar, content } = this.ui;
    filterTabBar.onItemSelectCallback = () => {
      content.setData(this.cards());
    };
    this.hear(HeroModule.Ins, EHeroEventType.HeroListUpdate, this.redraw);
    this.hear(BagModule.Ins, BagModuleEventType.Update, this.redraw);
    this.hear(BagModule.Ins, BagModuleEventType.CompoundBagItem, this.showNewHero);
    this.hear(UIMgr.Ins, UIEventType.OpenAnimationDone, (name) => {
      if (name === NewHeroGetView.name) this.acceptChips();
    });
  }

  private redraw(): void {
    this.heroes = heroesForBag();
    this.ui.content.setData(this.cards(), { keepPlace: true });
  }

  private cards(): HeroBagEntry[] {
    const heroList = [...this.heroes];
    return bagEntries(heroList, professionOf(this.ui.filterTabBar)).map((entry) =>
      'effectData' in entry
        ? { itemDataLoader: entry, onClick: (chip) => this.onChip(chip) }
        : { heroInfo: entry, heroList, showRed: true, onClick: openTraining },
    );
  }

  private onChip({ itemDataLoader: chip }: HeroBagChip): void {
    if (this.timers.has(this.acceptChips)) return;
    if (!isEnoughForHero(chip)) {
      PopMgr.Ins.show(i18n('碎片不足，可进行招募或者参加活动获取相关碎片'));
      return;
    }
    heroRequests.compound(chip.code);
  }

  private showNewHero({ clientReward }: CompoundR_Bag_S2C): void {
    this.redraw();
    const hero = clientReward?.heros.get(0);
    this.timers.after(NEW_HERO_TIMEOUT, this.acceptChips);
    if (hero) UIMgr.Ins.open(NewHeroGetView, UILayerType.View, { code: hero.code });
  }

  /** Ends the wait for the screen of a new hero, during which taps on chips are ignored. */
  private acceptChips(): void {
    this.timers.stop(this.acceptChips);
  }
}

const openTraining = ({ heroInfo: hero, heroList }: HeroBagHero): void =>
  UIMgr.Ins.open(HeroQuickTrainView, UILayerType.View, { hero, heroList });
