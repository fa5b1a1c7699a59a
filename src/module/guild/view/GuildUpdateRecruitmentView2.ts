import type { Flag } from '#component/guild/flagPictures';
import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { mayWrite } from '#rules/guild/rights';
import { shownGuildName, shownGuildNotice } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';
import { type FlagChoice, type FlagTab, GuildSettingTab, partOf, unlockOf } from '../flagChoices';
import { GuildModuleEventType as Event, GuildModule } from '../GuildModule';
import { guildRequests } from '../guildRequests';
import { ApprovalChoice } from '../items/ApprovalChoice';
import { GuildUpdateNoticeView } from '../views';
import { GuildFlagPanel } from './GuildFlagPanel';

const { Condition, AvatarBg, Avatar } = GuildSettingTab;

/** Edits the guild's flag and its rules for new members. */
export class GuildUpdateRecruitmentView2 extends GuildFlagPanel {
  private readonly ui = this.parts({
    approval: ApprovalChoice,
    guild_name_lb: Label,
    guild_desc_lb: Label,
    changeNoticeBtn: GameButton,
  });

  protected override readonly tabs: readonly TabItemData[] = [
    { index: Condition, text: '管理设置' },
    { index: AvatarBg, text: '旗帜背景' },
    { index: Avatar, text: '旗帜图标' },
  ];

  override init(): void {
    super.init();
    const { panel } = this;
    panel.creation_cond_gp.active = false;
    panel.title.string = i18n('联盟设置');
    panel.confirmBtn.string = i18n('修改');
    panel.confirmBtn.cost = undefined;
  }

  override addEvents(): void {
    super.addEvents();
    const store = GuildModule.Ins;
    this.onTap(this.panel.confirmBtn, this.confirm);
    this.onTap(this.ui.changeNoticeBtn, () => UIMgr.Ins.open(GuildUpdateNoticeView, UILayerType.View));
    this.hear(store, Event.SetNoticeRResponse, this.drawGuild);
    for (const event of [Event.ModifyRequireRResponse, Event.ChangeAvatarRResponse] as const) {
      this.hear(store, event, () => {
        PopMgr.Ins.show(i18n('修改成功'));
        this.chosen.clear();
        this.showTab(this.tab);
      });
    }
  }

  protected override get flag(): Flag {
    const { icon, avatar } = this.guild ?? {};
    return { icon, avatar, ...partOf(this.choice) };
  }

  protected override get isLocked(): boolean {
    return this.choice !== undefined && !unlockOf(this.choice)?.isUnlock;
  }

  /** The part that the guild's flag has now. */
  protected override isDefault(choice: FlagChoice): boolean {
    const { icon, avatar } = partOf(choice);
    return icon ? icon === this.guild?.icon : avatar === this.guild?.avatar;
  }

  protected override showForm(on: boolean): void {
    this.panel.cond_gp.active = on;
  }

  protected override drawForm(): void {
    const { requireInfo, inviteContent = '' } = this.guild ?? {};
    this.ui.approval.agreeAll = requireInfo?.agreeAll === true;
    this.ui.approval.invitation = shownGuildNotice(inviteContent);
    this.drawGuild();
  }

  private get guild(): GuildBaseInfo_GameDef_S2C | undefined {
    return GuildModule.Ins.playerGuildDetail?.guild;
  }

  /** The selected part on the open tab; undefined on the tab with the rules. */
  private get choice(): FlagChoice | undefined {
    return this.tab > Condition ? this.choiceOf(this.tab as FlagTab) : undefined;
  }

  private drawGuild(): void {
    const { ui, guild } = this;
    ui.guild_name_lb.string = shownGuildName(guild?.name);
    ui.guild_desc_lb.string = shownGuildNotice(guild?.notice) || i18n('这个盟主很懒什么都没留下。');
    ui.changeNoticeBtn.node.active = mayWrite(GuildModule.Ins.position);
  }

  private confirm(): void {
    if (this.tab === Condition) this.changeRules();
    else this.changeFlag();
  }

  private changeRules(): void {
    const { guild } = this;
    const { agreeAll, fightLimit } = this.ui.approval;
    if (!guild) return;
    if (!agreeAll && fightLimit === undefined) {
      PopMgr.Ins.show(i18n('请输入申请战力'));
      return;
    }
    const { requireFightCap = 0, requireLevel = 0 } = guild.requireInfo ?? {};
    const requireInfo = {
      agreeAll,
      requireLevel,
      requireFightCap: agreeAll ? requireFightCap : (fightLimit ?? 0),
    };
    const rules = { requireInfo, inviteContent: guild.inviteContent };
    guildRequests.setRequirements(rules);
  }

  private changeFlag(): void {
    if (!this.choice) return;
    if (this.isLocked) {
      const isBackground = this.tab === AvatarBg;
      PopMgr.Ins.show(
        i18n(
          isBackground
            ? '暂未获得该旗帜背景，请重新选择其他旗帜背景'
            : '暂未获得该旗帜图标，请重新选择其他旗帜图标',
        ),
      );
      return;
    }
    const { icon = '', avatar = '' } = this.flag;
    guildRequests.setFlag({ icon, avatar });
  }
}
