import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { HeroLine, lineOf, type PlacedHero } from '#component/hero/HeroLine';
import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { constNumber } from '#config/constants';
import { FriendCansLO } from '#config/table/friends';
import { CAN_LEVEL_TO_MODULEID } from '#core/constant/ClientEnum';
import { strengthText } from '#core/utils/NumberFormatUtils';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { TeamFormationModule, TeamFormationModuleEventType } from '#module/formation/TeamFormationModule';
import { HeroModule } from '#module/hero/HeroModule';
import { isMe } from '#module/player/isMe';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { CanInfo_Friend_S2C } from '#proxy/proto/FriendProto';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { holdingTime, openingPrice } from '#rules/friends/cans';
import { shownName } from '#rules/player/roleNames';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { canFault } from '../canActions';
import { FriendEventType, FriendModule } from '../FriendModule';
import { friendRequests } from '../friendRequests';
import { powerItem } from '../items/StaminaPill';
import { FriendCanFormationView } from '../views';
import type { CanData } from './FriendCanFormationView';

/** Seconds for which the holder's data is reused. */
const PLAYER_CACHE_TIME = 10;

/** Panel of a can: its time, possible rewards and holder, and buttons to take, open or give it up. */
export class FriendCanInfoPanel extends BasePanel<CanData> {
  override skinName = 'friend/prefabs/friendCanInfoPanel';
  private readonly ui = this.parts({
    title: Label,
    can_icon: GameSprite,
    lb_time: Label,
    list_reward: ListView,
    gp_occupant: Node,
    gp_nobody: Node,
    playerHead: PlayerHeadDataComponent,
    lb_name: Label,
    lb_level: Label,
    lb_fightCap: Label,
    team: HeroLine,
    btn_capture: ColorCostBtnComponent,
    btn_giveup: GameButton,
    btn_speedUp: ColorCostBtnComponent,
  });
  private canInfo = new CanInfo_Friend_S2C();
  private ownerId = 0;

  override initRunData({ canInfo, ownerId }: CanData): void {
    this.clearCard();
    this.canInfo = canInfo;
    this.ownerId = ownerId;
    const price = constNumber('FriendRobCansPower');
    this.ui.btn_capture.writeCost(EntityDataLoader.Ins.iconOf(powerItem), String(price));
  }

  override updateView(): void {
    const { canInfo, isMine, ui } = this;
    const row = FriendCansLO.get(canInfo.level);
    const isHeld = canInfo.playerId > 0;
    ui.title.string = row?.name ?? '';
    ui.can_icon.source = ResPathUtils.getShuzhiPath(row?.icon);
    const rows = [...readJson(row?.showRewards)].map(([type, code]) => ({
      type,
      code,
    }));
    ui.list_reward.setData(rows);
    ui.gp_occupant.active = isHeld;
    ui.gp_nobody.active = !isHeld;
    ui.btn_capture.node.active = !isMine;
    ui.btn_giveup.node.active = isMine;
    ui.btn_speedUp.node.active = isMine;
    this.drawTime();
    // Before `addEvents`, the reply would be missed.
    if (this.timers.has(this.drawTime)) this.askOccupant();
  }

  override addEvents(): void {
    const { ui } = this;
    this.onTap(ui.btn_capture, this.onBtnCaptureCanTap);
    this.onTap(ui.btn_giveup, this.onGiveUp);
    this.onTap(ui.btn_speedUp, this.onSpeedUp);
    this.hear(FriendModule.Ins, FriendEventType.CAN_UPDATE, this.onCans);
    this.hear(TeamFormationModule.Ins, TeamFormationModuleEventType.ModuleTeamInfoUpdate, () => {
      if (this.isMine) this.askOccupant();
    });
    this.hear(PlayerModule.Ins, PlayerModuleEventType.onPublicPlayerInfoR, (card) => {
      const { playerId } = this.canInfo;
      if (!card.baseInfo || !PlayerModule.Ins.isCardOf(card, playerId, this.moduleId)) return;
      this.drawCard(card.baseInfo, lineOf(playerId, card.heroList, this.moduleId));
    });
    this.timers.every(1, this.drawTime, clock);
    this.askOccupant();
  }

  private get isMine(): boolean {
    return isMe(this.canInfo.playerId);
  }

  private get moduleId(): number {
    return CAN_LEVEL_TO_MODULEID[this.canInfo.level] ?? 0;
  }

  private get leftTime(): number {
    return Math.max(0, this.canInfo.openDt - TimerManager.getServerTime());
  }

  /** The can may get another holder or disappear while the panel is open. */
  private onCans(): void {
    const { canInfo, isMine, ownerId } = this;
    const store = FriendModule.Ins;
    const current = isMine
      ? store.selfCans.find((held) => held.canInfo.level === canInfo.level)?.canInfo
      : store.findCan(ownerId, canInfo.level);
    if (!current) this.close();
    else {
      if (current.playerId !== canInfo.playerId) this.clearCard();
      this.canInfo = current;
      this.updateView();
    }
  }

  /** Shows the time left; for a free can, the time for which the player would have to hold it. */
  private drawTime(): void {
    const { canInfo, leftTime, isMine } = this;
    const row = FriendCansLO.get(canInfo.level);
    const seconds = canInfo.playerId ? leftTime : holdingTime(row, FriendModule.Ins.powerInfo?.capCount ?? 0);
    this.ui.lb_time.string = TimerManager.getFormatBySecond1(seconds);
    if (isMine) this.ui.btn_speedUp.costs = [openingPrice(row, leftTime)];
  }

  // --- the holder ---

  /** Removes the previous holder's data until the new one's has arrived. */
  private clearCard(): void {
    const { playerHead, lb_name, lb_level, lb_fightCap, team } = this.ui;
    playerHead.data = undefined;
    for (const label of [lb_name, lb_level, lb_fightCap]) label.string = '';
    team.heroes = [];
  }

  private askOccupant(): void {
    const { canInfo, moduleId, isMine } = this;
    if (!canInfo.playerId) return;
    const { playerInfo } = PlayerModule.Ins;
    if (!isMine || !playerInfo) {
      PlayerModule.Ins.getPublicPlayerData(canInfo.playerId, moduleId, PLAYER_CACHE_TIME);
      return;
    }
    const team = TeamFormationModule.Ins.getTeamInfoByModuleId(moduleId);
    const heroes = [...(team?.heroList ?? [])].flatMap(({ uuid, pos }) => {
      const hero = HeroModule.Ins.getHero(uuid);
      return hero ? { type: EntityType.EEntityTypeHero, code: hero.code, uuid, pos } : [];
    });
    this.drawCard(playerInfo, heroes);
  }

  private drawCard(
    player: Pick<BaseInfo_GameDef_S2C, 'name' | 'level' | 'fightCap'>,
    heroes: readonly PlacedHero[],
  ): void {
    const { ui } = this;
    ui.playerHead.data = { baseInfo: player as BaseInfo_GameDef_S2C };
    ui.lb_name.string = shownName(player.name);
    ui.lb_level.string = `LV:${player.level}`;
    ui.lb_fightCap.string = strengthText(player.fightCap);
    ui.team.heroes = heroes;
  }

  // --- buttons ---

  private onBtnCaptureCanTap(): void {
    const { canInfo, ownerId, leftTime } = this;
    const isHeld = canInfo.playerId > 0;
    if (FriendModule.Ins.mustWaitForCan()) return;
    // The player may have taken another can since the panel was opened.
    const fault = canFault(canInfo);
    if (fault) PopMgr.Ins.show(fault);
    else if (isHeld && !canInfo.openDt) PopMgr.Ins.show(i18n('没有可以占领的罐头'));
    else if (isHeld && !leftTime) PopMgr.Ins.show(i18n('时间已到，不可抢夺'));
    else UIMgr.Ins.open(FriendCanFormationView, UILayerType.View, { canInfo, ownerId });
  }

  private onGiveUp(): void {
    CommonModule.Ins.showCommonTip({
      commonTips: i18n('确定放弃该罐头？'),
      onConfirm: () => {
        const { level } = this.canInfo;
        // A can that has become ripe meanwhile is opened, as what is in it is the player's.
        if (this.leftTime) friendRequests.giveUp(level);
        else friendRequests.open(level);
        this.close();
      },
    });
  }

  private onSpeedUp(): void {
    const { level } = this.canInfo;
    CommonModule.Ins.showCommonTip({
      cost: [openingPrice(FriendCansLO.get(level), this.leftTime)],
      costTips: '立即打开该罐头',
      onConfirm: () => {
        friendRequests.open(level);
        this.close();
      },
    });
  }
}
