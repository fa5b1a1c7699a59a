import { type PlayerHeadData, PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { shownGuildName } from '#rules/guild/words';
import { shownName } from '#rules/player/roleNames';
import { i18n } from '#runtime/i18n';
import { framePicture } from '../framePicture';

export interface PlayerFacts {
  head: PlayerHeadData & Required<Pick<PlayerHeadData, 'baseInfo'>>;
  guild?: string;
  /** The furthest stage of the adventure. */
  stage: number;
  server: string;
}

/** Who a player is, on top of his card. */
export class PlayerHeader extends BaseComponent {
  private readonly ui = this.parts({
    playerHead: PlayerHeadDataComponent,
    img_frame: GameSprite,
    lb_name: Label,
    lb_fightCap: Label,
    lb_guildName: Label,
    lb_riskPass: Label,
    lb_id: Label,
    lb_server: Label,
  });

  /** While another player's facts are on their way. */
  clear(): void {
    const { playerHead, img_frame, ...labels } = this.ui;
    playerHead.data = undefined;
    img_frame.source = '';
    for (const label of Object.values(labels)) label.string = '';
  }

  setData({ head, guild, stage, server }: PlayerFacts): void {
    const { ui } = this;
    const { name, fightCap, playerId, frame } = head.baseInfo;
    ui.playerHead.data = head;
    // By itself a head opens the very card that it stands on.
    ui.playerHead.clickHead = head.useAutoCB !== undefined;
    ui.img_frame.source = framePicture(frame);
    ui.lb_name.string = shownName(name);
    ui.lb_fightCap.string = NumberFormatUtils.formatNumStyle1(Number(fightCap));
    ui.lb_guildName.string = shownGuildName(guild) || i18n('未加入联盟');
    ui.lb_riskPass.string = i18n('${0}关', stage);
    ui.lb_id.string = String(playerId);
    ui.lb_server.string = shownName(server);
  }
}
