import { FriendCansLO } from '#config/table/friends';
import { BTN_COLOR, CAN_LEVEL_TO_MODULEID, ITEM_COLOR_2_FRAME } from '#core/constant/ClientEnum';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { isMe } from '#module/player/isMe';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import type { CanInfo_Friend_S2C } from '#proxy/proto/FriendProto';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { shownName } from '#rules/player/roleNames';
import { clock } from '#runtime/Clock';
import { captioned, i18n } from '#runtime/i18n';
import { canFault, openCan } from '../canActions';
import { FriendCanType } from '../FriendCanType';
import { canTypeOf, type FriendRow } from '../friendRows';

const { OCCUPABLE, SNATCH, OCCUPIED, NEXT_TIME } = FriendCanType;

/** Quality colours by the can's level. */
const colors: Partial<Record<number, number>> = { 1: 2, 2: 4, 3: 6 };
const DEFAULT_COLOR = 2;
/** Seconds for which a player's data is reused: the holder's changes more often than the owner's. */
const [HOLDER_CACHE_TIME, OWNER_CACHE_TIME] = [10, 180];

const buttons = {
  [OCCUPABLE]: { color: BTN_COLOR.SMALL_BROWN, words: '可占领@take' },
  [SNATCH]: { color: BTN_COLOR.SMALL_RED, words: '可抢夺' },
  [OCCUPIED]: { color: BTN_COLOR.SMALL_GREEN, words: '已占领' },
  [NEXT_TIME]: { color: BTN_COLOR.SMALL_GREY, words: '制作中' },
};

/** The player whose data is shown with a can, and the team that it is asked for. */
interface Keeper {
  readonly id: number;
  readonly moduleId: number;
}

/** A player's can, with its holder, the time left, and a button that leads to it. */
export class FriendCanItemComponent extends BaseItemRender<FriendRow> {
  private readonly ui = this.parts({
    img_bg: GameSprite,
    can_bg: GameSprite,
    can_img: GameSprite,
    lb_name: Label,
    img_keeper: GameSprite,
    can_playerName: Label,
    lb_fightCap: Label,
    lb_canTime: GameRichText,
    btn_capture: CommonButtonComponent,
  });
  private shownType: FriendCanType | undefined;
  private keeper: Keeper | undefined;

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.btn_capture, () => openCan(this.can, this.data.vo.baseInfo?.playerId ?? 0));
    this.hear(PlayerModule.Ins, PlayerModuleEventType.onPublicPlayerInfoR, (card) => {
      const { id = 0, moduleId } = this.keeper ?? {};
      if (PlayerModule.Ins.isCardOf(card, id, moduleId)) this.drawKeeper(card.baseInfo);
    });
    this.timers.every(1, this.tick, clock);
  }

  override dataChanged(): void {
    const { can, ui } = this;
    if (!can) return;
    const row = FriendCansLO.get(can.level);
    const type = canTypeOf(can, TimerManager.getServerTime());
    this.shownType = type;
    const isOutOfReach = canFault(can) !== undefined;
    ui.img_bg.source =
      type === OCCUPABLE && !isOutOfReach
        ? 'kit/card_gold'
        : type === NEXT_TIME
          ? 'kit/card_sunk'
          : 'kit/card';
    ui.can_bg.source = ITEM_COLOR_2_FRAME[colors[can.level] ?? DEFAULT_COLOR];
    ui.can_img.source = ResPathUtils.getShuzhiPath(row?.icon);
    UIUtils.setGrey(ui.can_bg.node, type === NEXT_TIME);
    UIUtils.setGrey(ui.can_img.node, type === NEXT_TIME);
    ui.lb_name.string = row?.name ?? '';
    ui.btn_capture.color = buttons[type].color;
    ui.btn_capture.string = i18n(buttons[type].words);
    ui.btn_capture.enabled = type !== NEXT_TIME;
    // A grey button can still be tapped, and then tells why.
    ui.btn_capture.isGrey = isOutOfReach && type !== NEXT_TIME;
    this.drawTime(can, type);
    this.askKeeper(can);
  }

  private get can(): CanInfo_Friend_S2C | undefined {
    return this.data.canInfo?.canInfo;
  }

  private tick(): void {
    const { can } = this;
    if (!can || this.shownType === undefined) return;
    const type = canTypeOf(can, TimerManager.getServerTime());
    if (type === this.shownType) this.drawTime(can, type);
    else this.redraw();
  }

  /** Shows what time is left by the server's clock. */
  private drawTime(can: CanInfo_Friend_S2C, type: FriendCanType): void {
    const { lb_canTime, btn_capture } = this.ui;
    const now = TimerManager.getServerTime();
    const until = (dt: number) => TimerManager.getFormatBySecond1(dt - now);
    const isRipe = (type === SNATCH || type === OCCUPIED) && can.openDt <= now;
    btn_capture.node.active = !isRipe;
    if (type === NEXT_TIME) {
      lb_canTime.string = i18n(
        '<color=#fb251d>${0}</color><color=#4B3623>后出现</color>',
        until(can.refreshDt),
      );
    } else if (type === OCCUPABLE) {
      lb_canTime.string = `<color=#414E1B>${i18n('可占领')}</color>`;
    } else if (isRipe) {
      lb_canTime.string = `<color=#414E1B>${i18n(type === OCCUPIED ? '可领取' : '等待领取')}</color>`;
    } else {
      lb_canTime.string = i18n('<color=#414e1b>${0}</color><color=#4B3623>后消失</color>', until(can.openDt));
    }
  }

  /** Shows the can's holder or, if it is free, its owner. */
  private askKeeper(can: CanInfo_Friend_S2C): void {
    const { playerInfo } = PlayerModule.Ins;
    const owner = this.data.vo.baseInfo;
    const before = this.keeper;
    this.keeper = undefined;
    this.ui.img_keeper.source = can.playerId ? 'icon/shield' : 'icon/house';
    if (playerInfo && isMe(can.playerId)) this.drawKeeper(playerInfo);
    else if (!can.playerId && owner?.name) this.drawKeeper(owner);
    else {
      const id = can.playerId || owner?.playerId || 0;
      const moduleId = can.playerId ? (CAN_LEVEL_TO_MODULEID[can.level] ?? 0) : 0;
      // Otherwise the previous player's name would stay until the reply arrives.
      if (before?.id !== id || before.moduleId !== moduleId) this.drawKeeper(undefined);
      this.keeper = { id, moduleId };
      const seconds = can.playerId ? HOLDER_CACHE_TIME : OWNER_CACHE_TIME;
      PlayerModule.Ins.getPublicPlayerData(id, moduleId, seconds);
    }
  }

  private drawKeeper(player: Partial<Pick<BaseInfo_GameDef_S2C, 'name' | 'fightCap'>> | undefined): void {
    const { can_playerName, lb_fightCap } = this.ui;
    can_playerName.string = shownName(player?.name);
    lb_fightCap.string = player
      ? captioned(i18n('战力:'), NumberFormatUtils.formatNumStyle1(player.fightCap ?? 0))
      : '';
  }
}
