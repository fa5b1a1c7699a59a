import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import type { Triple } from '#config/column/columns';
import { EditBox } from '#engine/text/edit/EditBox';
import { GameButton } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { PopMgr } from '#framework/view/PopMgr';
import { mustWaitForName, renamePrice } from '#module/player/renaming';
import { isGuildName } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';
import { BAD_NAME, randomGuildName } from '../founding';
import { GuildModule, GuildModuleEventType } from '../GuildModule';
import { guildRequests } from '../guildRequests';
import { WordCheck } from '../WordCheck';
import { GuildBasePanel } from './GuildBasePanel';

const canPay = (cost: readonly Triple[]) => EntityDataLoader.Ins.checkEnough(cost);

/** Gives the guild a new name. */
export class GuildUpdateNameView extends GuildBasePanel {
  override skinName = 'guild/prefabs/view/guildUpdateNameView';
  private readonly ui = this.parts({
    nameEdt: EditBox,
    random_name_btn: GameButton,
    confirmBtn: ColorCostBtnComponent,
  });
  private readonly check = new WordCheck();
  private cost: readonly Triple[] = [];

  override updateView(): void {
    this.cost = renamePrice('ModiyGuildNameCosts');
    this.ui.confirmBtn.costs = this.cost;
    this.suggestName();
  }

  override addEvents(): void {
    this.onTap(this.ui.random_name_btn, this.suggestName);
    this.onTap(this.ui.confirmBtn, this.rename);
    this.hear(GuildModule.Ins, GuildModuleEventType.ChangeNameRResponse, () => {
      PopMgr.Ins.show(i18n('修改成功'));
      this.close();
    });
  }

  override onClose(): void {
    this.check.cancel();
  }

  private suggestName(): void {
    this.ui.nameEdt.string = randomGuildName();
  }

  private rename(): void {
    const name = this.ui.nameEdt.string.trim();
    const faultOfName = !name ? '请输入联盟名称' : isGuildName(name) ? '' : BAD_NAME;
    const fault = canPay(this.cost) ? faultOfName : '材料不足';
    if (fault) PopMgr.Ins.show(i18n(fault));
    if (fault || mustWaitForName()) return;
    this.check.ask([[name, '存在敏感词汇，修改失败']], () => guildRequests.rename(name));
  }
}
