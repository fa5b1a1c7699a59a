import type { Triple } from '#config/column/columns';
import { REWARD_STATUS } from '#core/constant/gameCodes';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { i18n } from '#runtime/i18n';
import { MathUtils } from '#runtime/MathUtils';

export interface PacketRecord {
  readonly id: number;
  /** Position of the packet, counted from 1. */
  readonly day: number;
  readonly rewards: readonly Triple[];
  readonly status: REWARD_STATUS;
}

const PACKET_PICTURES = 'activity/ui/newYear/350/auto/cjhd_img_hbd';
const GLOW_EFFECT = 'ui_chunjie_kelingqu';
const [CLOSED_COLOR, OPENED_COLOR] = ['#ffde79', '#de813c'];

/** Red packet of one day. It shows its gift until it is opened. */
export class RedPacket extends BaseComponent {
  private readonly ui = this.parts({
    packetBg: GameSprite,
    packetDay: Label,
    packetIcon: GameSprite,
    packetNum: Label,
    packetEffect: GameSpine,
    packetWishes: Node,
    packetOpened: Node,
  });
  private packet: PacketRecord | undefined;

  get data(): PacketRecord | undefined {
    return this.packet;
  }
  set data(packet: PacketRecord | undefined) {
    this.packet = packet;
    if (!packet) return;
    const { ui } = this;
    const { day, rewards, status } = packet;
    const isOpened = status === REWARD_STATUS.RECEIVED;
    const [reward] = isOpened ? [] : rewards;
    const loader = reward && EntityDataLoader.Ins.getDataLoader(reward);
    ui.packetBg.source = `${PACKET_PICTURES}${isOpened ? 3 : 1}.png`;
    ui.packetDay.string = i18n(`第${MathUtils.formatNumToCharacter(day)}天`);
    ui.packetDay.node.color = isOpened ? OPENED_COLOR : CLOSED_COLOR;
    ui.packetIcon.source = loader?.icon ?? '';
    ui.packetNum.string = loader?.num ? NumberFormatUtils.formatNumStyle1(loader.num, 'X') : '';
    ui.packetNum.node.color = isOpened ? OPENED_COLOR : CLOSED_COLOR;
    const isReady = status === REWARD_STATUS.AVAILABLE;
    ui.packetEffect.source = isReady ? `activity/ui/newYear/350/spine/${GLOW_EFFECT}/${GLOW_EFFECT}` : '';
    if (isReady) ui.packetEffect.play(GLOW_EFFECT, true, true);
    ui.packetWishes.active = isOpened;
    ui.packetOpened.active = isOpened;
  }
}
