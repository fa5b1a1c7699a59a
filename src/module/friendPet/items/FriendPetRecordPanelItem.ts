import { TimerManager } from '#core/utils/time/TimerManager';
import { GameRichText } from '#extension/game/GameRichText';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { PetReocrd_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import { PetRecordType } from '#proxy/proto/FriendProto';
import { targetOf } from '../challenge';
import { FriendPetUtil } from '../FriendPetUtil';

export interface RecordRow {
  /** Identifies the record, whose row keeps its cell. */
  readonly alterOptiId: string;
  readonly recordInfo: PetReocrd_FriendPet_S2C;
}

const [NAME_COLOR, TEXT_COLOR, LINK_COLOR] = ['358b76', '604c3f', '37702a'];

/** Text of a record, without its link. */
export function sentenceOf(record: PetReocrd_FriendPet_S2C): string {
  const { type, id, result } = record;
  const what = type === PetRecordType.Interact ? id : result || BattleOutcome.EBattleResultWin;
  return FriendPetUtil.getRecordTxt(type, what, FriendPetUtil.getRecordIdentity(record));
}

export const namesIn = ({ pet, master, other }: PetReocrd_FriendPet_S2C) => ({
  pet: pet?.name,
  master: master?.name,
  other: other?.name,
});

/** Row with something that has happened between the player and a pet or master. */
export class FriendPetRecordPanelItem extends BaseItemRender<RecordRow> {
  private readonly ui = this.parts({ recordTxt: GameRichText });

  override dataChanged(): void {
    const { recordInfo } = this.data;
    const [, time] = TimerManager.getFormatBySecond5(recordInfo.dt).split(' ');
    const text = targetOf(recordInfo) ? FriendPetUtil.getRecordClickTxt(recordInfo) : '';
    const words = FriendPetUtil.decorateTips(sentenceOf(recordInfo), namesIn(recordInfo), {
      name: NAME_COLOR,
      text: TEXT_COLOR,
      link: [text, LINK_COLOR],
    });
    this.ui.recordTxt.string = `${words} ${FriendPetUtil.addColor(`[${time}]`, TEXT_COLOR)}`;
  }
}
