import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { writeWithin } from '#module/friend/items/writeWithin';
import { PlayerModule } from '#module/player/PlayerModule';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { shownName } from '#rules/player/roleNames';
import { captioned, i18n } from '#runtime/i18n';

export interface PersonRowData {
  readonly baseInfo: BaseInfo_GameDef_S2C | undefined;
  /** What the button says and does. */
  readonly action: string;
  readonly onTap: () => void;
  /** Path of a picture that says what he is. */
  readonly tag?: string;
  readonly note?: string;
  /** When he was last there: for how long he has been away, or only whether he is there. */
  readonly presence?: 'since' | 'now';
  /** In place of his stage: somebody else whom the row tells of. */
  readonly mentioned?: { readonly name: string; readonly onTap: () => void };
}

/** What a line has beside the name, and between his presence and the note. */
const [TAG, GAP] = [98, 16];
const [HERE, AWAY] = ['#4ea32a', '#a98459'];

/** Nothing while somebody is there, as the player himself always is. */
export function awayFor({ playerId, offlineTime }: BaseInfo_GameDef_S2C): number {
  const away = TimerManager.getServerTime() - Number(offlineTime);
  return Number(offlineTime) && playerId !== PlayerModule.Ins.playerInfo?.playerId ? Math.max(0, away) : 0;
}

/** Somebody in one of the lists of friend pets: whom to catch, whom to ask, whom to pay back. */
export class PersonRow extends BaseItemRender<PersonRowData> {
  private readonly ui = this.parts({
    playerHeadNode: PlayerHeadDataComponent,
    playerName: Label,
    playerIdentityImg: GameSprite,
    playerFightCap: Label,
    playerHangup: Label,
    playerOnline: Label,
    playerNote: Label,
    state: Node,
    mentionedBtn: GameButton,
    mentionedName: Label,
    actBtn: CommonButtonComponent,
  });

  override onEnable(): void {
    super.onEnable();
    this.hear(this.ui.actBtn, BtnEventType.OnTouchTap, () => this.data.onTap());
    this.hear(this.ui.mentionedBtn, BtnEventType.OnTouchTap, () => this.data.mentioned?.onTap());
  }

  override dataChanged(): void {
    const { ui } = this;
    const { baseInfo, action, tag, note = '', mentioned } = this.data;
    ui.playerHeadNode.data = { baseInfo };
    writeWithin(ui.playerName, shownName(baseInfo?.name), ui.state.width - (tag === undefined ? 0 : TAG));
    ui.playerIdentityImg.node.active = tag !== undefined;
    ui.playerIdentityImg.source = tag ?? '';
    ui.playerFightCap.string = captioned(
      i18n('战力:'),
      NumberFormatUtils.formatNumStyle1(Number(baseInfo?.fightCap)),
    );
    ui.playerHangup.string = mentioned ? '' : i18n('关卡:${0}', baseInfo?.riskLayer ?? 0);
    ui.mentionedBtn.node.active = mentioned !== undefined;
    ui.mentionedName.string = shownName(mentioned?.name);
    ui.playerNote.string = note;
    ui.actBtn.string = action;
    this.drawPresence();
  }

  private drawPresence(): void {
    const { playerOnline, playerNote, state } = this.ui;
    const { baseInfo, presence, note = '' } = this.data;
    const away = baseInfo && presence ? awayFor(baseInfo) : 0;
    /** For the note, beside these words. */
    const roomBeside = (words: string) => state.width - (words ? playerOnline.lengthOf(words) + GAP : 0);
    const time = TimerManager.getFormatBySecond2(away);
    const ago = i18n('${0}@ago', time);
    // "Ago" gives way to a long note.
    const since = roomBeside(ago) < playerNote.lengthOf(note) ? time : ago;
    const absence = presence === 'since' ? since : '';
    playerOnline.string = !presence ? '' : away ? absence : i18n('在线');
    playerOnline.node.active = playerOnline.string !== '';
    state.active = playerOnline.node.active || note !== '';
    playerOnline.node.color = away ? AWAY : HERE;
    playerNote.node.width = roomBeside(playerOnline.string);
  }
}
