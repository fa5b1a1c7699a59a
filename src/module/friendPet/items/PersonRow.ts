import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { writeWithin } from '#module/friend/items/writeWithin';
import { awayFor } from '#module/player/awayFor';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { shownName } from '#rules/player/roleNames';
import { captioned, i18n } from '#runtime/i18n';

export interface PersonRowData {
  /** Identifies the row, which keeps its cell, in lists that change while they are open. */
  readonly alterOptiId?: number;
  readonly baseInfo: BaseInfo_GameDef_S2C | undefined;
  /** Text and action of the button. */
  readonly action: string;
  readonly onTap: () => void;
  /** Path of a picture that marks the player as master, pet or free. */
  readonly tag?: string;
  readonly note?: string;
  /** Shows how long the player has been offline, or only whether they are online. Missing: neither. */
  readonly presence?: 'since' | 'now';
  /** Another player whom the row shows in place of the stage. */
  readonly mentioned?: { readonly name: string; readonly onTap: () => void };
}

/** Width of the tag beside the name, and space between presence and note. */
const [TAG_WIDTH, NOTE_GAP] = [98, 16];
const [ONLINE_COLOR, OFFLINE_COLOR] = ['#4ea32a', '#a98459'];

/** A player in the lists of those to catch, to ask for help, or to take revenge on. */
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
    this.onTap(this.ui.actBtn, () => this.data.onTap());
    this.onTap(this.ui.mentionedBtn, () => this.data.mentioned?.onTap());
  }

  override dataChanged(): void {
    const { ui } = this;
    const { baseInfo, action, tag, note = '', mentioned } = this.data;
    ui.playerHeadNode.data = { baseInfo };
    writeWithin(
      ui.playerName,
      shownName(baseInfo?.name),
      ui.state.width - (tag === undefined ? 0 : TAG_WIDTH),
    );
    ui.playerIdentityImg.node.active = tag !== undefined;
    ui.playerIdentityImg.source = tag ?? '';
    ui.playerFightCap.string = captioned(
      i18n('战力:'),
      NumberFormatUtils.formatNumStyle1(baseInfo?.fightCap),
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
    /** Width that a text about the player's presence leaves for the note. */
    const noteWidthBeside = (words: string) =>
      state.width - (words ? playerOnline.lengthOf(words) + NOTE_GAP : 0);
    const time = TimerManager.getFormatBySecond2(away);
    const ago = i18n('${0}@ago', time);
    // A long note leaves no space for "ago".
    const since = noteWidthBeside(ago) < playerNote.lengthOf(note) ? time : ago;
    const absence = presence === 'since' ? since : '';
    playerOnline.string = !presence ? '' : away ? absence : i18n('在线');
    playerOnline.node.active = playerOnline.string !== '';
    state.active = playerOnline.node.active || note !== '';
    playerOnline.node.color = away ? OFFLINE_COLOR : ONLINE_COLOR;
    playerNote.node.width = noteWidthBeside(playerOnline.string);
  }
}
