import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import type { Flag } from '#component/guild/flagPictures';
import { GuildFlag } from '#component/guild/GuildFlag';
import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { i18n } from '#runtime/i18n';
import {
  choicesOf,
  type FlagChoice,
  type FlagTab,
  GuildSettingTab,
  tabOf,
  titleOf,
  unlockOf,
} from '../flagChoices';
import { GuildModule, GuildModuleEventType } from '../GuildModule';
import { GuildBasePanel } from './GuildBasePanel';

/** Base of guild forms with two more tabs, for the flag's background and its emblem. */
export abstract class GuildFlagPanel extends GuildBasePanel {
  override skinName = 'guild/prefabs/view/guildUpdateRecruitmentView2';
  protected readonly panel = this.parts({
    title: Label,
    route_tab_bar: TabBarComponent,
    list: ScrollerListComponent,
    avatar_gp: Node,
    creation_cond_gp: Node,
    cond_gp: Node,
    flag: GuildFlag,
    cur_name_lb: Label,
    cur_date_lb: Label,
    cur_cond_lb: Label,
    confirmBtn: ColorCostBtnComponent,
  });
  protected tab = GuildSettingTab.None;
  /** The part that the player tapped last on each tab, even if not confirmed. */
  protected readonly chosen = new Map<FlagTab, FlagChoice>();
  private choices: FlagChoice[] = [];

  protected abstract readonly tabs: readonly TabItemData[];
  /** The flag with the chosen parts. */
  protected abstract readonly flag: Flag;
  /** Whether the flag has a part that the guild hasn't unlocked. */
  protected abstract readonly isLocked: boolean;
  /** Whether this part is selected before the player has tapped one. */
  protected abstract isDefault(choice: FlagChoice): boolean;
  protected abstract drawForm(): void;

  override init(): void {
    this.panel.route_tab_bar.onItemSelectCallback = (tab) => {
      if (tab !== this.tab) this.showTab(tab);
    };
  }

  override updateView(): void {
    this.panel.route_tab_bar.setData(this.tabs);
    this.showTab(this.tab === GuildSettingTab.None ? GuildSettingTab.Condition : this.tab);
  }

  override addEvents(): void {
    const { SelectGuildAvatar, SelectGuildAvatarBg } = GuildModuleEventType;
    for (const event of [SelectGuildAvatar, SelectGuildAvatarBg] as const) {
      this.hear(GuildModule.Ins, event, this.choose);
    }
  }

  protected choiceOf(tab: FlagTab): FlagChoice | undefined {
    return this.chosen.get(tab) ?? choicesOf(tab).find((choice) => this.isDefault(choice));
  }

  protected showTab(tab: GuildSettingTab): void {
    const { route_tab_bar, avatar_gp, list } = this.panel;
    this.tab = tab;
    route_tab_bar.currentIndex = tab;
    const isForm = tab === GuildSettingTab.Condition;
    avatar_gp.active = !isForm;
    this.showForm(isForm);
    if (isForm) this.drawForm();
    else {
      const chosen = this.choiceOf(tab as FlagTab);
      this.choices = choicesOf(tab as FlagTab);
      for (const choice of this.choices) choice.isSelected = choice.index === chosen?.index;
      list.setData(this.choices);
    }
    this.drawFlag();
  }

  protected abstract showForm(on: boolean): void;

  protected drawFlag(): void {
    const { flag, cur_name_lb, cur_date_lb, cur_cond_lb, confirmBtn } = this.panel;
    flag.data = this.flag;
    confirmBtn.isGrey = this.isLocked;
    const choice = this.tab > GuildSettingTab.Condition && this.choiceOf(this.tab as FlagTab);
    if (!choice) return;
    const { isUnlock = false, dt = 0, tip = '' } = unlockOf(choice) ?? {};
    cur_name_lb.string = titleOf(choice);
    cur_date_lb.string = i18n(isUnlock ? '永久' : '未获得');
    // A future `dt` ends the right to use the part; a past one only says when it was earned.
    if (isUnlock && dt > TimerManager.getServerTime()) {
      cur_date_lb.string = TimerManager.getFormatBySecond4(dt);
    }
    cur_cond_lb.string = tip;
  }

  private choose(chosen: FlagChoice): void {
    this.chosen.set(tabOf(chosen), chosen);
    for (const choice of this.choices) {
      if (choice === chosen || !choice.isSelected) continue;
      choice.isSelected = false;
      this.panel.list.updateItem(choice.index, choice);
    }
    this.drawFlag();
  }
}
