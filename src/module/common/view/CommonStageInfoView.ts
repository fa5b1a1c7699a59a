import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import {
  type FormationHero,
  HeroFormationViewHeroFormationItemComponent as Slot,
} from '#component/hero/HeroFormationViewHeroFormationItemComponent';
import { CreepLO } from '#config/table/CreepLO';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { BattleFormationComponent } from '#module/formation/items/BattleFormationComponent';
import { heroSectionByLevel } from '#rules/growth/heroLevels';
import { i18n } from '#runtime/i18n';
import { type JsonText, readJson } from '#runtime/readJson';

type CreepSlot = JsonText<readonly [creep: number, isBoss?: number]>;

/** Values by place in the formation, counted from 1. */
interface ByPlace<T> {
  get(place: number): T | undefined;
}

export interface CommonStageInfoData {
  /** Monsters: JSON whose first element is a creep's id. With them, `heroList` is ignored. */
  creeps?: ByPlace<string | CreepSlot>;
  heroList?: ByPlace<FormationHero>;
  titleStr?: string;
  isNoShowTop?: boolean;
  isNoShowBottom?: boolean;
  fightCapacity?: number;
  isNoShowFightCap?: boolean;
  rewardList?: ArrayLike<EntityLike>;
  isNoShowReward?: boolean;
  rewardTitle?: string;
  challengeCB?: () => void;
  challengeBtnInfo?: { costIcon?: string; costTxt?: string; btnTxt?: string };
  isShowFormationBtn?: boolean;
  formationModuleId?: number;
  isShowLevelInfoBtn?: boolean;
  clickChalListBtnCb?: () => void;
}

/** Shows the opponents and rewards of a stage, with the button that starts the fight. */
export class CommonStageInfoView extends BasePanel<CommonStageInfoData> {
  override skinName = ResPathUtils.getPrefabPath('view/common/common_stage_info_view');
  private readonly ui = this.parts({
    pos1: Slot,
    pos2: Slot,
    pos3: Slot,
    pos4: Slot,
    pos5: Slot,
    fightNum: Label,
    rewardList: ListView,
    challengeBtn: ColorCostBtnComponent,
    rewardTitle: Label,
    title_lb: Label,
    openChalListViewBtn: GameButton,
    battleFormationComponent: BattleFormationComponent,
    top: Node,
    bottom: Node,
    reward_gp: Node,
    fightBg: Node,
    bottom_btn_gp: Node,
  });
  private params: CommonStageInfoData = {};

  override updateView(data?: CommonStageInfoData): void {
    if (!data) return;
    this.params = data;
    const { ui } = this;
    const [showsTop, showsBottom] = [!data.isNoShowTop, !data.isNoShowBottom];
    ui.top.active = showsTop;
    if (ui.title_lb.node.parent) ui.title_lb.node.parent.active = showsTop;
    if (showsTop) this.drawTop(data);
    ui.bottom.active = showsBottom;
    if (showsBottom) this.drawBottom(data);
    ui.openChalListViewBtn.node.active = data.isShowLevelInfoBtn === true;
  }

  override addEvents(): void {
    this.onTap(this.ui.challengeBtn, this.onChallenge);
    this.onTap(this.ui.openChalListViewBtn, this.onList);
  }

  private drawTop({ creeps, heroList, titleStr }: CommonStageInfoData): void {
    const { pos1, pos2, pos3, pos4, pos5, title_lb } = this.ui;
    for (const [i, slot] of [pos1, pos2, pos3, pos4, pos5].entries()) {
      const hero = creeps ? creepHero(creeps.get(i + 1)) : heroList?.get(i + 1);
      slot.data = hero?.code ? { hero: plainHero(hero) } : {};
    }
    title_lb.string = titleStr || i18n('关卡信息');
  }

  private drawBottom(data: CommonStageInfoData): void {
    const { ui } = this;
    ui.fightBg.active = !data.isNoShowFightCap;
    ui.fightNum.string = NumberFormatUtils.formatNumStyle1(data.fightCapacity);
    ui.reward_gp.active = !data.isNoShowReward;
    ui.rewardList.setData(data.isNoShowReward ? [] : data.rewardList);
    ui.rewardTitle.string = data.rewardTitle || i18n('通关奖励');
    this.drawChallenge(data);
    const { isShowFormationBtn = false, formationModuleId = 0 } = data;
    ui.battleFormationComponent.node.active = isShowFormationBtn;
    ui.battleFormationComponent.moduleId = formationModuleId;
    ui.bottom_btn_gp.active = data.challengeCB !== undefined || isShowFormationBtn;
  }

  private drawChallenge({ challengeCB, challengeBtnInfo = {} }: CommonStageInfoData): void {
    const { challengeBtn } = this.ui;
    const { costIcon, costTxt = '', btnTxt } = challengeBtnInfo;
    challengeBtn.node.active = challengeCB !== undefined;
    challengeBtn.cost = undefined;
    challengeBtn.string = btnTxt || i18n('挑 战');
    if (costIcon) challengeBtn.writeCost(costIcon, costTxt);
  }

  private onChallenge(): void {
    this.params.challengeCB?.();
    this.close();
  }

  private onList(): void {
    if (this.params.clickChalListBtnCb) this.params.clickChalListBtnCb();
    else this.logWarning('未设置clickChalListBtnCb');
  }
}

/** Keeps only what is shown before a fight. */
function plainHero({ code, level, sectionLevel, dermaCode }: FormationHero): FormationHero {
  return { code, level, sectionLevel, dermaCode };
}

function creepHero(slot: string | CreepSlot | undefined): FormationHero | undefined {
  const [id] = readJson<readonly number[]>(slot);
  const row = id ? CreepLO.get(id) : undefined;
  if (!row) return undefined;
  const { heroId: code, level } = row;
  return { code, level, sectionLevel: heroSectionByLevel(level), dermaCode: 0 };
}
