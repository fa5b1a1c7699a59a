import { professionOf, setUpProfessions } from '#component/hero/professionTabs';
import { BaseItem } from '#component/ui/item/BaseItem';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import type { HeroBagHero } from '#module/hero/items/HeroBagViewItem';
import { loaderOf } from '#module/hero/loaderOf';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { ofProfession } from '../candidates';

type Hero = Hero_GameDef_S2C;

/** Panel in which the player chooses another hero for the one shown. */
export abstract class HeroChoicePanel<D> extends BasePanel<D> {
  protected readonly ui = this.parts({
    content: ScrollerListComponent,
    filterTabBar: TabBarComponent,
    putDownBtn: GameButton,
    okBtn: GameButton,
    tips: Label,
    originHeroItem: BaseItem,
    targetHeroItem: BaseItem,
    item_mask: Node,
  });
  protected params!: D;
  protected targetUuid = '';
  private candidates: Hero[] = [];

  /** Uuid of the hero for whom another one is chosen. */
  protected abstract get originUuid(): string;
  protected abstract heroOf(uuid: string): Hero | undefined;
  /** Heroes to choose from, in the order of the list. The panel leaves out the hero itself. */
  protected abstract listCandidates(): Hero[];
  /** Text that explains the result of the choice. */
  protected abstract tipOf(origin: string, target: string): string;
  /** Text shown until a hero is chosen. */
  protected get question(): string {
    return '';
  }

  /** Called when the player confirms the choice. */
  protected abstract onOk(targetUuid: string): void;
  /** Called when the player continues without a choice. */
  protected abstract onPutDown(): void;

  override initRunData(data: D): void {
    this.params = data;
    this.targetUuid = '';
    this.candidates = this.listCandidates().filter(({ uuid }) => uuid !== this.originUuid);
    setUpProfessions(this.ui.filterTabBar);
  }

  override updateView(): void {
    this.updateHeroList();
    this.updateHeroItem();
  }

  override addEvents(): void {
    const { filterTabBar, okBtn, putDownBtn } = this.ui;
    filterTabBar.onItemSelectCallback = () => this.updateHeroList();
    this.onTap(okBtn, this.onClickOkBtn);
    this.onTap(putDownBtn, () => {
      this.onPutDown();
      this.close();
    });
  }

  override onClose(): void {
    super.onClose();
    this.targetUuid = '';
    this.candidates = [];
  }

  private updateHeroList(): void {
    const heroList = [...this.candidates];
    const rows = ofProfession(heroList, professionOf(this.ui.filterTabBar)).map(
      (hero): HeroBagHero => ({
        heroInfo: this.heroOf(hero.uuid) ?? hero,
        heroList,
        onClick: ({ heroInfo }) => {
          this.targetUuid = heroInfo.uuid;
          this.updateHeroItem();
        },
      }),
    );
    this.ui.content.setData(rows);
  }

  private updateHeroItem(): void {
    const { originHeroItem, targetHeroItem, item_mask, tips } = this.ui;
    const [origin, target] = [this.originUuid, this.targetUuid].map((uuid) => {
      const hero = uuid ? this.heroOf(uuid) : undefined;
      return hero && loaderOf(hero);
    });
    originHeroItem.loader = origin;
    targetHeroItem.loader = target;
    targetHeroItem.node.active = target !== undefined;
    item_mask.active = !target;
    tips.string = origin && target ? this.tipOf(origin.name, target.name) : this.question;
  }

  private onClickOkBtn(): void {
    if (!this.targetUuid) {
      PopMgr.Ins.show(i18n('未选中宠物！'));
      return;
    }
    this.onOk(this.targetUuid);
    this.close();
  }
}
