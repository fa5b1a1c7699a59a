import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine, MODEL_QUALITY } from '#extension/game/GameSpine';
import { ListView } from '#framework/view/list/ListView';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { BattleModule, BattleModuleEventType } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { BattleVo } from '#module/battle/vos/BattleVo';
import { rankSources } from '#module/rank/rankSources';
import { CommonRankAndRewardPanel } from '#module/rank/views';
import { BattleType } from '#proxy/proto/BattleProto';
import { floorChallenge, floorsNow } from '#rules/activities/floors';
import { i18n } from '#runtime/i18n';
import { bossOf } from '../bossOf';

const BATTLE_TYPE = BattleType.EBattleTypeExtremeBattle;
const BACKGROUNDS = ['ui_wangshengjie_jinghuntiaozhan1', 'ui_wangshengjie_jinghuntiaozhan2'];

/** Trial: a tower of floors. Shows the boss of the next floor, and the rewards for it. */
export class ActViewPVEBarrier extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/ActViewPVEBarrier';
  private readonly ui = this.parts({
    btn_challenge: CommonButtonComponent,
    btn_reward: GameButton,
    model: RoleSpine,
    lb_boss_name: Label,
    lb_layers: Label,
    lb_time: Label,
    killFlag: Node,
    spine_bg_1: GameSpine,
    spine_bg_2: GameSpine,
    rewardList: ListView,
  });
  /** Id of the last battle that began here. */
  private _battleUuid = '';
  /** Whether a fight is under way, from its request until its screen has closed. Each floor is fought for once. */
  private isFighting = false;

  override initRunData(): void {
    const { spine_bg_1, spine_bg_2 } = this.ui;
    for (const [i, spine] of [spine_bg_1, spine_bg_2].entries()) spine.play(BACKGROUNDS[i], true, true);
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    this.decorateTimer(this.ui.lb_time);
    this.updateModelAndInfo();
  }

  override addEvents(): void {
    super.addEvents();
    const { ui } = this;
    this.onTap(ui.btn_challenge, this.challenge);
    this.onTap(ui.btn_reward, this.showRewards);
    this.hear(BattleModule.Ins, BattleModuleEventType.BattleViewClose, this._onCloseBattleResultView);
    BattleMgr.Ins.addListener(BATTLE_TYPE, this._onChallengeBattleHandler, this);
    BattleMgr.Ins.onViewShow(BATTLE_TYPE);
  }

  override removeEvents(): void {
    super.removeEvents();
    BattleMgr.Ins.removeListener(BATTLE_TYPE, this._onChallengeBattleHandler, this);
    BattleMgr.Ins.onViewHide(BATTLE_TYPE);
  }

  /** Shows the next floor once the player has watched the fight for this one. */
  override onDataUpdate(code: number): void {
    if (code !== this.code) return;
    BattleMgr.Ins.afterBattle([BATTLE_TYPE], () => {
      if (this.isInit) this.updateModelAndInfo();
    });
  }

  /** The boss's name with its title. */
  protected titleOf(name: string): string {
    return i18n('首领.${0}', name);
  }

  private get floors() {
    const part = this.act.read(floorChallenge);
    const floors = part && floorsNow(part);
    return part && floors?.length ? { floors, currentId: part.data.currentId } : undefined;
  }

  private updateModelAndInfo(): void {
    const { floors, currentId } = this.floors ?? {};
    if (!floors || !currentId) return;
    const { ui } = this;
    const isOver = currentId > floors.length;
    const number = Math.min(currentId, floors.length);
    const { creeps, gifts } = floors[number - 1];
    ui.killFlag.active = isOver;
    ui.btn_challenge.string = i18n(isOver ? '挑战完毕' : '挑 战');
    UIUtils.setGrey(ui.btn_challenge.node, isOver);
    ui.lb_layers.string = i18n('当前层数：${0}/${1}', number, floors.length);
    ui.rewardList.setData(gifts);
    const boss = bossOf(creeps);
    if (!boss) return;
    ui.lb_boss_name.string = this.titleOf(boss.name);
    ui.model.qualityLevel = MODEL_QUALITY.HIGH;
    ui.model.source = boss.model;
    ui.model.play(ROLE_ACTION.DJ, true);
  }

  private challenge(): void {
    const { floors, currentId } = this.floors ?? {};
    if (!floors || !currentId || this.act.mustWait() || this.isFighting) return;
    if (currentId > floors.length) {
      PopMgr.Ins.show(i18n('已通关'));
      return;
    }
    this.isFighting = true;
    // The server sends the battle before this reply.
    ActivityModule.Ins.doCommonOperation({ code: this.code }, {}, () =>
      BattleMgr.Ins.afterBattle([BATTLE_TYPE], () => {
        this.isFighting = false;
      }),
    );
  }

  private showRewards(): void {
    rankSources.challengeRewards = () => ActivityModule.Ins.getShowRewardList(this.code);
    UIMgr.Ins.open(CommonRankAndRewardPanel, UILayerType.View, { configName: 'FrightChallengeRewards' });
  }

  private _onChallengeBattleHandler(_: unknown, [uuid]: readonly unknown[]): void {
    this._battleUuid = String(uuid);
    BattleMgr.Ins.startBattle(BATTLE_TYPE);
  }

  private _onCloseBattleResultView({ uuid }: BattleVo): void {
    if (uuid === this._battleUuid) BattleModule.Ins.setDefaultResultView(BATTLE_TYPE, false);
  }
}
