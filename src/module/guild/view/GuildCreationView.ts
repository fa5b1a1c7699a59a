import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { EditBox } from '#engine/text/edit/EditBox';
import { GameButton } from '#extension/game/GameButton';
import { PopMgr } from '#framework/view/PopMgr';
import { longestNotice } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';
import { faultOfWords, foundingCosts, foundingOf, randomGuildName } from '../founding';
import { GuildModule, GuildModuleEventType } from '../GuildModule';
import { guildRequests } from '../guildRequests';
import { GuildFlagPagesPanel } from './GuildFlagPagesPanel';

/** An earlier version of `GuildCreationView2`, on one page. */
export class GuildCreationView extends GuildFlagPagesPanel {
  override skinName = 'guild/prefabs/view/guildCreationView';
  private readonly ui = this.parts({
    nameEdt: EditBox,
    declarationEdt: EditBox,
    random_name_btn: GameButton,
    createBtn: ColorCostBtnComponent,
  });

  override updateView(): void {
    const { nameEdt, declarationEdt, createBtn } = this.ui;
    createBtn.costs = foundingCosts();
    declarationEdt.placeholder = i18n('（点击输入内容，${0}字以内）', longestNotice());
    declarationEdt.string = GuildModule.Ins.getNoticeRandom();
    nameEdt.string = randomGuildName();
    this.showFlag();
  }

  override addEvents(): void {
    super.addEvents();
    const { nameEdt, random_name_btn, createBtn } = this.ui;
    const store = GuildModule.Ins;
    this.onTap(createBtn, this.found);
    this.onTap(random_name_btn, () => {
      nameEdt.string = randomGuildName();
    });
    this.hear(store, GuildModuleEventType.CreateGuildRResponse, () => {
      PopMgr.Ins.show(i18n('创建成功'));
      store.getGuildBaseInfo();
      this.close();
    });
    this.hear(store, GuildModuleEventType.GetPlayerGuildRResponse, () => store.isJoinGuild() && this.close());
  }

  private found(): void {
    const name = this.ui.nameEdt.string.trim();
    const declaration = this.ui.declarationEdt.string;
    const fault = faultOfWords(name, declaration);
    if (fault) PopMgr.Ins.show(fault);
    else guildRequests.found(foundingOf(name, declaration, this.flag));
  }
}
