import { GuildFlag } from '#component/guild/GuildFlag';
import { strengthText } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import type { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { shownGuildName } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';

export interface Honour {
  readonly picture: string;
  readonly words: string;
  readonly color: number;
}

export interface MatchSideShown {
  /** Undefined if the other guild has no opponent. */
  readonly guild: GuildBaseInfo_GameDef_S2C | undefined;
  readonly result: string;
  /** Points for the league; undefined until the match is over. */
  readonly gained?: number;
  readonly honour?: Honour;
  /** Whether the button for the best fighters is shown. */
  readonly hasMvps: boolean;
}

const [GAIN_COLOR, NO_GAIN_COLOR] = [0xff9f51, 0xcbcbcb];

/** One guild of a match, with its result and its points. */
export class MatchSide extends BaseComponent {
  private readonly ui = this.parts({
    flag: GuildFlag,
    guild_name: Label,
    fightcap: Label,
    add_score: Label,
    tag_img: GameSprite,
    tag_lb: Label,
    res_img: GameSprite,
    mvp_btn: GameButton,
  });

  get button(): GameButton {
    return this.ui.mvp_btn;
  }

  show({ guild, result, gained, honour, hasMvps }: MatchSideShown): void {
    const { ui } = this;
    ui.flag.data = guild;
    ui.guild_name.string = guild ? shownGuildName(guild.name) : i18n('空');
    ui.fightcap.string = guild ? strengthText(guild.fightCap) : '';
    ui.add_score.string = guild && gained !== undefined ? i18n('+${0}分', gained) : '';
    ui.add_score.node.color = gained ? GAIN_COLOR : NO_GAIN_COLOR;
    ui.res_img.source = guild ? result : '';
    ui.tag_img.node.active = honour !== undefined;
    if (honour) {
      ui.tag_img.source = honour.picture;
      ui.tag_lb.string = i18n(honour.words);
      ui.tag_lb.node.color = honour.color;
    }
    ui.mvp_btn.node.active = hasMvps && guild !== undefined;
  }
}
