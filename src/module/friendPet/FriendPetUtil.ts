import { FriendPetMailLO, FriendPetRecordLO } from '#config/table/friends';
import { TimerManager } from '#core/utils/time/TimerManager';
import { escapeRichText } from '#engine/text/escapeRichText';
import { isMe } from '#module/player/isMe';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { PetMailInfo_FriendPet_S2C, PetReocrd_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import { PetIdentity, PetMailType, PetRecordType } from '#proxy/proto/FriendProto';
import type { PetMailPlayerInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { PublicPlayerInfo_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { hasPets } from '#rules/friends/pets';
import { shownName } from '#rules/player/roleNames';
import { i18n } from '#runtime/i18n';
import { FriendPetEnum, RecordWatchIdentity } from './FriendPetEnum';

type Mail = PetMailInfo_FriendPet_S2C;
type PetRecord = PetReocrd_FriendPet_S2C;

/** Names that a text mentions. */
export interface Names {
  readonly pet?: string;
  readonly master?: string;
  readonly other?: string;
}

/** Style of a text: colours in six hex digits, and words at its end that look like a link. The cell handles the tap. */
export interface TipLook {
  readonly name?: string;
  readonly text?: string;
  readonly outline?: readonly [color: string, width: number];
  readonly link?: readonly [text: string, color: string];
}

/** The three texts of a row: for the master, the pet and all others. */
interface RoleTexts {
  readonly desc1: string;
  readonly desc2: string;
  readonly desc3: string;
}

/** A draw counts as lost. */
const outcomeOf = (result: number) =>
  result === BattleOutcome.EBattleResultWin ? result : BattleOutcome.EBattleResultLose;

const textFor = (row: RoleTexts, isMaster: boolean, isPet: boolean) =>
  isMaster ? row.desc1 : isPet ? row.desc2 : row.desc3;

/** Parts of a rich text that aren't broken: tags, escapes, spaces, Latin words, and single characters. */
const PIECE = /<[^>]*>|&\w+;|\s|[!-%'-;=-~]+|[\s\S]/gu;

/** Width of a part of a text in Chinese characters: Latin letters count half. */
function widthOf(piece: string): number {
  if (piece.startsWith('<') && piece.length > 1) return 0;
  if (piece.startsWith('&') || piece === ' ') return 0.5;
  return /^[!-~]/.test(piece) ? piece.length / 2 : 1;
}

/** Texts about friend pets, for records and letters. */
export class FriendPetUtil {
  /** Players with a master are pets, even if they have pets themselves. */
  static getIdentity(master: object | undefined, petNum: number): PetIdentity {
    if (master) return PetIdentity.Pet;
    return petNum > 0 ? PetIdentity.Master : PetIdentity.Tourist;
  }

  /** Whether a player has passed the stage that unlocks pets. */
  static isFriendPetOpen({ baseInfo }: PublicPlayerInfo_PlayerInfo_S2C): boolean {
    return hasPets(baseInfo?.riskLayer ?? 0);
  }

  /** Fills a text of the tables with names and colours it, as rich text. */
  static decorateTips(template: string, names: Names, look: TipLook = {}): string {
    const { name, text, outline, link } = look;
    const paint = (words: string, color?: string) => (color ? FriendPetUtil.addColor(words, color) : words);
    const filled = template.replace(/\{(pet|master|other)\}/g, (_, who: keyof Names) =>
      paint(escapeRichText(shownName(names[who])), name),
    );
    const words = paint(filled, text);
    const edged = outline ? `<outline color=#${outline[0]} width=${outline[1]}>${words}</outline>` : words;
    return link?.[0] ? `${edged} <u>${paint(...link)}</u>` : edged;
  }

  static addColor(text: string, color: string): string {
    return `<color=#${color}>${text}</color>`;
  }

  /** Breaks a rich text into lines of at most `count` Chinese characters. Latin words stay whole. */
  static richTxtChangeLine(text: string, count: number): string {
    let width = 0;
    const broken = text.replace(PIECE, (piece) => {
      const more = widthOf(piece);
      if (piece !== '\n' && (!width || width + more <= count)) {
        width += more;
        return piece;
      }
      width = piece === '\n' ? 0 : more;
      return piece === '\n' || piece === ' ' ? '\n' : `\n${piece}`;
    });
    return broken.replace(/ \n/g, '\n');
  }

  // --- letters ---

  static getMailIdentity({ pet, master }: Mail): PetIdentity {
    if (isMe(master?.playerId)) return PetIdentity.Master;
    return isMe(pet?.playerId) ? PetIdentity.Pet : PetIdentity.Tourist;
  }

  static getMailTxt(
    type: number,
    result: number,
    identity: PetIdentity,
  ): { title: string; desc: string } | undefined {
    const row = FriendPetMailLO.store
      .getValues()
      .find((each) => each.type === type && each.result === outcomeOf(result));
    const desc = row && textFor(row, identity === PetIdentity.Master, identity === PetIdentity.Pet);
    return row && { title: row.title, desc: desc ?? '' };
  }

  static getMailSurplusTimeTxt({ expireTime }: Mail): string {
    const left = expireTime - TimerManager.getServerTime();
    return left > 0 ? i18n('剩余${0}', TimerManager.getFormatBySecond2(left)) : i18n('已过期');
  }

  /** Whose team a letter shows: that of the reader's pet or master; 0 after a release, which has no fight. */
  static getMailShowPlayerType(mail: Mail): FriendPetEnum | 0 {
    if (mail.type === PetMailType.Release) return 0;
    const isMaster = FriendPetUtil.getMailIdentity(mail) === PetIdentity.Master;
    return isMaster ? FriendPetEnum.PetNameDecorateType : FriendPetEnum.MasterNameDecorateType;
  }

  static getMailShowPlayerInfo(
    { pet, master }: Mail,
    type: FriendPetEnum | 0,
  ): { info: PetMailPlayerInfo_GameDef_S2C } | undefined {
    const info = (type === FriendPetEnum.PetNameDecorateType ? pet : type ? master : undefined)?.info;
    return info?.baseInfo && { info };
  }

  // --- records ---

  static getRecordIdentity({ pet, master }: PetRecord): RecordWatchIdentity {
    if (isMe(master?.playerId)) return RecordWatchIdentity.Master;
    return isMe(pet?.playerId) ? RecordWatchIdentity.Pet : RecordWatchIdentity.Other;
  }

  /** `id` is the game's id in records of games, and the fight's outcome in all others. */
  static getRecordTxt(type: number, id: number, identity: RecordWatchIdentity): string {
    const wanted = type === PetRecordType.Interact ? id : outcomeOf(id);
    const row = FriendPetRecordLO.store
      .getValues()
      .find((each) => each.type === type && each.result === wanted);
    const { Master, Pet } = RecordWatchIdentity;
    return row ? textFor(row, identity === Master, identity === Pet) : '';
  }

  static getRecordClickTxt({ type }: PetRecord): string {
    return type === PetRecordType.AskHelp ? i18n('找TA算账') : i18n('再请一次');
  }
}
