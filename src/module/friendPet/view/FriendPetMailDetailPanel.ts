import { HeroLine, lineOf } from '#component/hero/HeroLine';
import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { strengthText } from '#core/utils/NumberFormatUtils';
import { ServerDate } from '#core/utils/time/ServerDate';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import { BasePanel } from '#framework/view/base/BasePanel';
import { BattleModule } from '#module/battle/BattleModule';
import type { PetMailInfo_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import { shownName } from '#rules/player/roleNames';
import { FriendPetModule, FriendPetModuleEventType } from '../FriendPetModule';
import { FriendPetUtil } from '../FriendPetUtil';
import { friendPetRequests } from '../friendPetRequests';
import { isUnread, namesIn, wordsOf } from '../petMailRow';

export interface PetMailData {
  readonly uuid: string;
}

const TEXT_STYLE = { name: '358b76', text: '604c3f' };
/** Height of the letter with a team below it, and without. */
const [HEIGHT_ABOVE_TEAM, HEIGHT_ALONE] = [464, 748];

/** A letter, with the team of the player whom it is about. */
export class FriendPetMailDetailPanel extends BasePanel<PetMailData> {
  override skinName = 'friendPet/prefabs/friendPetMailDetailPanel';
  private readonly ui = this.parts({
    lb_title: Label,
    lb_time: GameRichText,
    rt_content: GameRichText,
    lb_date: GameRichText,
    contentBg: Node,
    formationBigBg: Node,
    playerHead: PlayerHeadDataComponent,
    playerName: Label,
    playerFightCap: Label,
    playerLevel: Label,
    heroList: HeroLine,
    btn_watch: GameButton,
    btn_del: GameButton,
  });
  private mail: PetMailInfo_FriendPet_S2C | undefined;

  override initRunData({ uuid }: PetMailData): void {
    const mail = FriendPetModule.Ins.mailDic.get(uuid);
    this.mail = mail;
    // A letter that is gone can't be deleted.
    this.ui.btn_del.node.active = mail !== undefined;
    this.ui.btn_watch.node.active = Boolean(mail?.battleUuid);
    this.drawTeam();
    if (!mail) return;
    const kind = FriendPetUtil.getMailShowPlayerType(mail);
    const lacksTeam = kind !== 0 && !FriendPetUtil.getMailShowPlayerInfo(mail, kind);
    if (isUnread(mail) || lacksTeam) friendPetRequests.readLetter(uuid);
    this.drawLetter(mail);
  }

  override addEvents(): void {
    const { ui } = this;
    const store = FriendPetModule.Ins;
    this.hear(store, FriendPetModuleEventType.ReadPetMailRResponse, (mail) => {
      if (!mail || mail.uuid !== this.mail?.uuid) return;
      this.mail = mail;
      this.drawTeam();
    });
    this.hear(store, FriendPetModuleEventType.DelPetMailRResponse, () => {
      // The player may read another letter by now.
      if (!store.mailDic.get(this.mail?.uuid ?? '')) this.close();
    });
    // An empty id would delete all letters.
    this.onTap(ui.btn_del, () => this.mail?.uuid && friendPetRequests.deleteLetter(this.mail.uuid));
    this.onTap(ui.btn_watch, () => this.mail?.battleUuid && BattleModule.Ins.playBack(this.mail.battleUuid));
  }

  override onClose(): void {
    this.mail = undefined;
  }

  private drawLetter(mail: PetMailInfo_FriendPet_S2C): void {
    const { ui } = this;
    const { title, desc } = wordsOf(mail);
    ui.lb_title.string = title;
    ui.rt_content.string = `    ${FriendPetUtil.decorateTips(desc, namesIn(mail), TEXT_STYLE)}`;
    ui.lb_time.string = FriendPetUtil.getMailSurplusTimeTxt(mail);
    ui.lb_date.string = ServerDate.of(mail.sendTime).localeDate;
  }

  private drawTeam(): void {
    const { ui, mail } = this;
    const kind = mail ? FriendPetUtil.getMailShowPlayerType(mail) : 0;
    const { baseInfo, heroList } = (mail && FriendPetUtil.getMailShowPlayerInfo(mail, kind)?.info) ?? {};
    ui.formationBigBg.active = baseInfo !== undefined;
    ui.contentBg.height = baseInfo ? HEIGHT_ABOVE_TEAM : HEIGHT_ALONE;
    if (!baseInfo) return;
    const { playerId, name, level, fightCap } = baseInfo;
    ui.playerHead.data = { playerId };
    ui.playerName.string = shownName(name);
    ui.playerLevel.string = `LV.${level}`;
    ui.playerFightCap.string = strengthText(fightCap);
    ui.heroList.heroes = lineOf(playerId, heroList);
  }
}
