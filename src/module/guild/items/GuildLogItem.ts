import { ServerDate, twoDigits } from '#core/utils/time/ServerDate';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { Feature } from '#proxy/proto/CommonProto';
import { GuildLogType, type SGuildActionLog_Guild_S2C } from '#proxy/proto/GuildProto';
import { i18n } from '#runtime/i18n';
import { GuildModule } from '../GuildModule';

/** A row of the log: a date, or an event of that day. */
export interface GuildLogItemVo {
  /** Whether the row is a date. */
  readonly partition: boolean;
  readonly operDateStr?: string;
  readonly logInfo?: SGuildActionLog_Guild_S2C;
}

const eventTexts: Partial<Record<GuildLogType, string>> = {
  [GuildLogType.Quit]: '退出了联盟',
  [GuildLogType.Join]: '加入了联盟',
  [GuildLogType.Devote]: '进行了签到',
  [GuildLogType.TickOut]: '被踢出了联盟',
};

/** A line of the guild's log. */
export class GuildLogItem extends BaseItemRender<GuildLogItemVo> {
  private readonly ui = this.parts({ bg_img: Node, content_lb: Label });

  override onEnable(): void {
    super.onEnable();
    this.hear(PlayerModule.Ins, PlayerModuleEventType.onPublicPlayerInfoR, ({ baseInfo }) => {
      const isThisPlayer = baseInfo && baseInfo.playerId === this.data?.logInfo?.playerId;
      if (isThisPlayer) this.write(baseInfo.name);
    });
  }

  override dataChanged(): void {
    const { bg_img, content_lb } = this.ui;
    const { partition, operDateStr = '', logInfo } = this.data;
    bg_img.active = partition;
    content_lb.fontSize = partition ? 26 : 23;
    // An event stays empty until its player is known: former members are requested from the server.
    content_lb.string = partition ? `·${operDateStr}` : '';
    if (partition || !logInfo) return;
    const member = GuildModule.Ins.getMemberByPlayerId(logInfo.playerId);
    if (member?.baseInfo) this.write(member.baseInfo.name);
    else PlayerModule.Ins.getPublicPlayerData(logInfo.playerId, Feature.Guild);
  }

  private write(name: string): void {
    const { logInfo } = this.data;
    if (!logInfo) return;
    const { hour, minute, second } = ServerDate.of(logInfo.dt);
    const time = `${hour}:${twoDigits(minute)}:${twoDigits(second)}`;
    this.ui.content_lb.string = `${time}  ${name}${i18n(eventTexts[logInfo.logType as GuildLogType] ?? '')}`;
  }
}
