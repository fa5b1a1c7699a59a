import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import type { Node } from '#engine/scene/Node';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameButton } from '#extension/game/GameButton';
import type { NoticePlace } from '#framework/service/notice/NoticeMgr';
import { showDot } from '#framework/service/notice/showDot';
import { BaseView } from '#framework/view/base/BaseView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { hearHeld } from '#module/bag/hearHeld';
import { GuideModule } from '#module/guide/GuideModule';
import { NoticeType } from '#module/notice/NoticeType';
import { SummonerModule, SummonerModuleEventType } from '#module/summoner/SummonerModule';
import { EHeroEventType, HeroModule } from '../HeroModule';
import { HeroUtils } from '../HeroUtils';
import { HeroMainViewItem, type HeroMainViewRecord } from '../items/HeroMainViewItem';
import { openFormation } from '../items/openFormation';

const CARD_COUNT = 6;
const DOT: NoticePlace = { showNum: false, onlyCountOne: true };

/** The main team and the summoner, each with a button for the next upgrade. */
export class HeroMainView extends BaseView {
  override skinName = 'hero/prefabs/heroMainView';
  override isPlayDefaultCloseSound = false;
  private readonly ui = this.parts({
    resourceBar: ResourceBarComponent,
    content: ScrollerListComponent,
    heroBtn: GameButton,
    formationBtn: GameButton,
    handBookBtn: GameButton,
  });

  override updateView(): void {
    this.updateResourceBar();
    this.updateFormationHeroList();
  }

  override addEvents(): void {
    const { heroBtn, formationBtn, handBookBtn } = this.ui;
    const open = (name: string) => () => UIMgr.Ins.open(name, UILayerType.View);
    this.onTap(heroBtn, open('HeroBagView'));
    this.onTap(formationBtn, openFormation);
    this.onTap(handBookBtn, open('HandBookMainView'));
    const draw = this.updateFormationHeroList;
    this.hear(HeroModule.Ins, EHeroEventType.OnFormationHeroInfoUpdate, draw);
    this.hear(HeroModule.Ins, EHeroEventType.GearUpdate, draw);
    this.hear(SummonerModule.Ins, SummonerModuleEventType.SummonerInfoUpdate, draw);
    hearHeld(this, draw);
    showDot(this, NoticeType.Hero_Bag_Entrance, heroBtn.node, DOT);
    showDot(this, NoticeType.handBookEntryRedpoint, handBookBtn.node, DOT);
    showDot(this, NoticeType.Hero_Put_On, formationBtn.node);
  }

  override onClose(): void {
    AudioMgr.Ins.playSound(AudioConfig.UI_Switch);
  }

  /** For the guide: the upgrade button of a hero in the team, or with 0 of the summoner. */
  getHeroLevelBtn(code: number): Node | null {
    const cell = this.ui.content.itemNodes.find((node) => {
      const { isSelf, heroInfo } = node.getComponent(HeroMainViewItem)?.data ?? {};
      return code ? heroInfo?.code === code : isSelf;
    });
    return cell?.find('upLevelBtn') ?? null;
  }

  /** Shows the player's amounts of what upgrades of heroes cost. */
  private updateResourceBar(): void {
    const costs = [...HeroUtils.getHeroLevelCfgCost(1), ...HeroUtils.getHeroUpSectionCost(0)];
    const types = new Map(costs.map(([type, code]) => [code, type]));
    const data = [...types].sort(([a], [b]) => a - b).map(([code, type]) => [type, code, true] as const);
    this.ui.resourceBar.setData({ data });
  }

  /** Fills the cards: the summoner, the team in the order of its places, and the free places. */
  private updateFormationHeroList(): void {
    const team = HeroModule.Ins.teamHeroes.map((heroInfo): HeroMainViewRecord => ({ heroInfo }));
    const free = Array.from({ length: CARD_COUNT - 1 - team.length }, (): HeroMainViewRecord => ({}));
    this.ui.content.setData([{ isSelf: true }, ...team, ...free], { keepPlace: true });
    // An upgrade that the tutorial waits for may have become affordable.
    GuideModule.Ins.tiggerCheck();
  }
}
