import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { PROFESSION_CONFIG } from '#core/constant/display';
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
import { TimeMgr } from '#runtime/TimeMgr';
import { bagEntries, heroesForBag, isEnoughForHero } from '../bagEntries';
import { EHeroEventType, HeroModule } from '../HeroModule';
import { heroRequests } from '../heroRequests';
import type { HeroBagChip, HeroBagEntry, HeroBagHero } from '../items/HeroBagViewItem';
import { HeroQuickTrainView } from '../views';

const { NONE } = TabBarComponent;
/** A new hero shows within this time, or other chips may be tapped without him. */
const GREETING_TIME = 3;

/** Every hero of the player, and the chips that may become others. */
export class HeroBagView extends BaseView {
  override skinName = 'hero/prefabs/heroBagView';
  override isOpaque = true;
  private readonly ui = this.parts({ content: ScrollerListComponent, filterTabBar: TabBarComponent });
  private heroes: Hero_GameDef_S2C[] = [];
  /** From the answer until the new hero shows; 0: none is about to. */
  private greeting = 0;

  override initRunData(): void {
    const { filterTabBar, content } = this.ui;
    filterTabBar.canDisselect = true;
    filterTabBar.currentIndex = NONE;
    filterTabBar.setData(
      PROFESSION_CONFIG.slice(1).map(({ name, tabIcon }, i): TabItemData => {
        return { index: i + 1, text: name, icon: tabIcon };
      }),
    );
    this.heroes = heroesForBag();
    content.dataProvider = this.cards();
  }

  override addEvents(): void {
    const { filterTabBar, content } = this.ui;
    filterTabBar.onItemSelectCallback = () => {
      content.dataProvider = this.cards();
    };
    this.hear(HeroModule.Ins, EHeroEventType.HeroListUpdate, this.renew);
    this.hear(BagModule.Ins, BagModuleEventType.Update, this.renew);
    this.hear(BagModule.Ins, BagModuleEventType.CompoundBagItem, this.greet);
    this.hear(UIMgr.Ins, UIEventType.OpenAnimationDone, (name) => {
      if (name === NewHeroGetView.name) this.endGreeting();
    });
  }

  override onClose(): void {
    this.endGreeting();
  }

  private renew(): void {
    this.heroes = heroesForBag();
    this.ui.content.replaceAll(this.cards());
  }

  private cards(): HeroBagEntry[] {
    const { currentIndex } = this.ui.filterTabBar;
    const heroList = [...this.heroes];
    return bagEntries(heroList, currentIndex === NONE ? 0 : currentIndex).map((entry) =>
      'effectData' in entry
        ? { itemDataLoader: entry, onClick: (chip) => this.onChip(chip) }
        : { heroInfo: entry, heroList, showRed: true, onClick: train },
    );
  }

  private onChip({ itemDataLoader: chip }: HeroBagChip): void {
    if (this.greeting) return;
    if (!isEnoughForHero(chip)) {
      PopMgr.Ins.show(i18n('碎片不足，可进行招募或者参加活动获取相关碎片'));
      return;
    }
    heroRequests.compound(chip.code);
  }

  private greet({ clientReward }: CompoundR_Bag_S2C): void {
    this.renew();
    const hero = clientReward?.heros.get(0);
    TimeMgr.remove(this.greeting);
    this.greeting = TimeMgr.callLater(GREETING_TIME, this.endGreeting, this);
    if (hero) UIMgr.Ins.open(NewHeroGetView, UILayerType.View, { code: hero.code });
  }

  private endGreeting(): void {
    TimeMgr.remove(this.greeting);
    this.greeting = 0;
  }
}

const train = ({ heroInfo: hero, heroList }: HeroBagHero): void =>
  UIMgr.Ins.open(HeroQuickTrainView, UILayerType.View, { hero, heroList });
