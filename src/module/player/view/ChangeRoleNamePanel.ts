import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import type { Triple } from '#config/column/columns';
import { AgentMgr } from '#core/agent/AgentMgr';
import { PerformType } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { EditBox } from '#engine/text/edit/EditBox';
import { GameButton } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BasePanel } from '#framework/view/base/BasePanel';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { faultOfName, LONGEST_NAME, NameFault } from '#rules/player/roleNames';
import { i18n } from '#runtime/i18n';
import { PlayerModule } from '../PlayerModule';
import { playerRequests } from '../playerRequests';
import { mustWaitForName, renamePrice } from '../renaming';

const isNamed = () => AgentMgr.Ins.loginGameR?.isCreated === true;
const canPay = (cost: readonly Triple[]) => EntityDataLoader.Ins.checkEnough(cost);

/** Gives the player a new name. The first one is free. */
export class ChangeRoleNamePanel extends BasePanel {
  override skinName = 'player/prefabs/ModifyRoleNameSkin';
  private readonly ui = this.parts({
    ed_input: EditBox,
    btn_random: GameButton,
    btn_cancel: GameButton,
    gp_created: Node,
    btn_comfirm: ColorCostBtnComponent,
    gp_noCreate: Node,
    btn_comfirm2: GameButton,
  });
  private shownCost: readonly Triple[] = [];

  override updateView(): void {
    this.showCost();
    this.randomName();
  }

  override addEvents(): void {
    const { ui } = this;
    this.onTap(ui.btn_cancel, () => this.close());
    this.onTap(ui.btn_random, this.randomName);
    this.onTap(ui.btn_comfirm2, this.conformFunc);
    this.onTap(ui.btn_comfirm, () => {
      if (canPay(this.cost)) this.conformFunc();
      else PopMgr.Ins.show(i18n('道具不足'));
    });
  }

  private showCost(): void {
    const { ui, cost } = this;
    this.shownCost = cost;
    ui.gp_created.active = isNamed();
    ui.gp_noCreate.active = !isNamed();
    ui.btn_comfirm.costs = cost;
  }

  private get cost(): readonly Triple[] {
    return isNamed() ? renamePrice('ChangeNameExpense') : [];
  }

  private randomName(): void {
    this.ui.ed_input.string = PlayerModule.Ins.getRandomName();
  }

  private conformFunc(): void {
    const name = this.ui.ed_input.string;
    const fault = faultOf(name);
    if (fault) PopMgr.Ins.addMidMsg(fault);
    else PlayerModule.Ins.checkTextVaild(name, () => this.send(name), PerformType.CheckTextValid);
  }

  /** Closes the dialog first: the text check may take long. */
  private send(name: string): void {
    // The player may have cancelled, or chosen another name, while the host was checking this one.
    if (!this.isFocus || name !== this.ui.ed_input.string) return;
    // The dialog keeps the name until it can be sent.
    if (mustWaitForName()) return;
    // An earlier change of name may have ended since, and have used up the free one or the last card.
    if (String(this.cost) !== String(this.shownCost)) {
      this.showCost();
      UIMgr.Ins.ignoreSecondTap();
      return;
    }
    this.close();
    const agreedCost = String(this.shownCost);
    playerRequests.changeName(name, () => String(this.cost) === agreedCost);
  }
}

/** Text that tells why a name isn't allowed. Only the server knows whether another player has it. */
function faultOf(name: string): string | undefined {
  switch (faultOfName(name)) {
    case NameFault.Empty:
      return i18n('请输入角色名字');
    case NameFault.Special:
      return i18n('不能包含特殊字符');
    case NameFault.Long:
      return i18n('名字最多${0}个字', LONGEST_NAME);
    default:
      return name === PlayerModule.Ins.playerInfo?.name ? i18n('该名称已存在') : undefined;
  }
}
