import { TimerManager } from '#core/utils/time/TimerManager';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameRichText } from '#extension/game/GameRichText';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { EBattleResult_Battle_Enum as Outcome } from '#proxy/proto/BattleProto';
import type { PetReocrd_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import { FriendPetRecordType_Friend_Enum as Kind } from '#proxy/proto/FriendProto';
import { challenge, targetOf } from '../challenge';
import { FriendPetUtil } from '../FriendPetUtil';

export interface RecordRow {
  readonly recordInfo: PetReocrd_FriendPet_S2C;
}

const [NAME, WORDS, LINK] = ['358b76', '604c3f', '37702a'];

/** The sentence of something that has happened, without its link. */
export function sentenceOf(record: PetReocrd_FriendPet_S2C): string {
  const { type, id, result } = record;
  const what = type === Kind.Interact ? id : result || Outcome.EBattleResultWin;
  return FriendPetUtil.getRecordTxt(type, what, FriendPetUtil.getRecordIdentity(record));
}

export const namesIn = ({ pet, master, other }: PetReocrd_FriendPet_S2C) => ({
  pet: pet?.name,
  master: master?.name,
  other: other?.name,
});

/** Hears the link of the text that it stands beside: texts call their own node's components by name. */
export class RecordLink extends BaseComponent {
  onTap: () => void = () => {};

  _onClick(): void {
    this.onTap();
  }
}

/** Something that has happened between the player and others. */
export class FriendPetRecordPanelItem extends BaseItemRender<RecordRow> {
  private readonly ui = this.parts({ recordTxt: GameRichText });
  private readonly links = this.parts({ recordTxt: RecordLink });

  override onEnable(): void {
    super.onEnable();
    this.links.recordTxt.onTap = () => {
      const target = targetOf(this.data.recordInfo);
      if (target) challenge(target);
    };
  }

  override dataChanged(): void {
    const { recordInfo } = this.data;
    const [, time] = TimerManager.getFormatBySecond5(Number(recordInfo.dt)).split(' ');
    const text = targetOf(recordInfo) ? FriendPetUtil.getRecordClickTxt(recordInfo) : '';
    const look = { name: NAME, text: WORDS, link: { text, color: LINK, method: '_onClick' } };
    const words = FriendPetUtil.decorateTips(sentenceOf(recordInfo), namesIn(recordInfo), look);
    this.ui.recordTxt.string = `${words} ${FriendPetUtil.addColor(`[${time}]`, WORDS)}`;
  }
}
