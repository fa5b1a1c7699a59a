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
  /** The highest stage that the player has reached in the adventure. */
  stage: number;
  server: string;
}

/** Head of a player's card: picture, name, strength, guild and server. */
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

  /** Empties the header until another player's data has arrived. */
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
    // Without a callback, a tap on the picture would open this same card.
    ui.playerHead.clickHead = head.useAutoCB !== undefined;
    ui.img_frame.source = framePicture(frame);
    ui.lb_name.string = shownName(name);
    ui.lb_fightCap.string = NumberFormatUtils.formatNumStyle1(fightCap);
    ui.lb_guildName.string = shownGuildName(guild) || i18n('未加入联盟');
    ui.lb_riskPass.string = i18n('${0}关', stage);
    ui.lb_id.string = String(playerId);
    ui.lb_server.string = shownName(i18n(server));
  }
}
