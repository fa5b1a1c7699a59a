import type { Flag } from '#component/guild/flagPictures';
import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { EditBox, EditBoxEvent } from '#engine/text/edit/EditBox';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { NoticeType } from '#module/notice/NoticeType';
import { longestNotice } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';
import { type FlagChoice, type FlagTab, GuildSettingTab, partOf, unlockOf } from '../flagChoices';
import { faultOfWords, foundingCosts, foundingOf, randomGuildName } from '../founding';
import { GuildModuleEventType as Event, GuildModule } from '../GuildModule';
import { guildRequests } from '../guildRequests';
import { WordCheck } from '../WordCheck';
import { GuildFlagPanel } from './GuildFlagPanel';

const { Condition, AvatarBg, Avatar } = GuildSettingTab;
/** Each flag tab's red dot, and the key under which the device remembers that it was opened today. */
const dots: readonly (readonly [tab: FlagTab, notice: number, key: string])[] = [
  [AvatarBg, NoticeType.GuildIconCreationTab, 'GuildIconCreationTabRp'],
  [Avatar, NoticeType.GuildAvatarCreationTab, 'GuildAvatarCreationTab'],
];

/** Founds a guild: its name, its declaration and its flag. */
export class GuildCreationView2 extends GuildFlagPanel {
  private readonly ui = this.parts({
    nameEdt: EditBox,
    declarationEdt: EditBox,
    random_name_btn: GameButton,
    shownName: Label,
    shownWords: Label,
  });
  private readonly check = new WordCheck();
  private suggestedName = '';

  protected override readonly tabs: readonly TabItemData[] = [
    { index: Condition, text: '管理设置' },
    { index: AvatarBg, text: '旗帜背景', notice: NoticeType.GuildIconCreationTab },
    { index: Avatar, text: '旗帜图标', notice: NoticeType.GuildAvatarCreationTab },
  ];

  override init(): void {
    super.init();
    const { panel } = this;
    panel.cond_gp.active = false;
    panel.title.string = i18n('创建联盟');
    panel.confirmBtn.string = i18n('创建');
  }

  override initRunData(): void {
    const { declarationEdt } = this.ui;
    declarationEdt.placeholder = i18n('（点击输入内容，${0}字以内）', longestNotice());
    declarationEdt.string = GuildModule.Ins.getNoticeRandom();
    this.panel.confirmBtn.costs = foundingCosts();
  }

  override addEvents(): void {
    super.addEvents();
    const { ui, panel } = this;
    const store = GuildModule.Ins;
    this.onTap(panel.confirmBtn, this.found);
    this.onTap(ui.random_name_btn, this.suggestName);
    for (const box of [ui.nameEdt, ui.declarationEdt])
      this.hear(box.node, EditBoxEvent.Changed, this.showCard);
    this.hear(store, Event.CreateGuildRResponse, () => {
      PopMgr.Ins.show(i18n('创建成功'));
      ui.nameEdt.string = '';
      store.getGuildBaseInfo();
      this.close();
    });
    // The player may have been accepted by another guild, or the reply to the founding was lost.
    this.hear(store, Event.GetPlayerGuildRResponse, () => store.isJoinGuild() && this.close());
    for (const [, notice, key] of dots) {
      const isNew = () => !UserCacheMgr.Ins.getTodayData<{ isShowed?: boolean }>(key)?.isShowed;
      NoticeMgr.Ins.registerCB(notice, isNew, this);
      NoticeMgr.Ins.updateNotice(notice);
    }
  }

  override removeEvents(): void {
    for (const [, notice] of dots) NoticeMgr.Ins.removeCB(notice);
  }

  override onClose(): void {
    this.check.cancel();
  }

  protected override get flag(): Flag {
    return { ...partOf(this.choiceOf(AvatarBg)), ...partOf(this.choiceOf(Avatar)) };
  }

  protected override get isLocked(): boolean {
    return [AvatarBg, Avatar].some((tab) => !unlockOf(this.choiceOf(tab as FlagTab))?.isUnlock);
  }

  protected override isDefault({ index }: FlagChoice): boolean {
    return index === 0;
  }

  protected override showForm(on: boolean): void {
    this.panel.creation_cond_gp.active = on;
  }

  /** Suggests another name, but keeps one that the player has typed. */
  protected override drawForm(): void {
    const { string } = this.ui.nameEdt;
    if (!string || string === this.suggestedName) this.suggestName();
    else this.showCard();
  }

  protected override showTab(tab: GuildSettingTab): void {
    super.showTab(tab);
    const dot = dots.find(([owner]) => owner === tab);
    if (!dot) return;
    UserCacheMgr.Ins.saveTodayData(dot[2], { isShowed: true });
    NoticeMgr.Ins.updateNotice(dot[1]);
  }

  private suggestName(): void {
    this.suggestedName = randomGuildName();
    this.ui.nameEdt.string = this.suggestedName;
    this.showCard();
  }

  /** Updates the preview of what other players will see. */
  private showCard(): void {
    const { ui } = this;
    ui.shownName.string = ui.nameEdt.string;
    ui.shownWords.string = ui.declarationEdt.string;
  }

  private found(): void {
    const name = this.ui.nameEdt.string.trim();
    const declaration = this.ui.declarationEdt.string;
    const fault = faultOfWords(name, declaration) ?? this.faultOfFlag();
    if (fault) PopMgr.Ins.show(fault);
    if (fault || guildRequests.mustWait('founding')) return;
    const guild = foundingOf(name, declaration, this.flag);
    const wordings = [
      [name, '名称存在敏感词汇，修改失败'],
      [declaration, '宣言存在敏感词汇，修改失败'],
    ] as const;
    this.check.ask(wordings, () => guildRequests.found(guild));
  }

  private faultOfFlag(): string | undefined {
    const faults = [
      [Avatar, '暂未获得该图标', '请选择旗帜图标'],
      [AvatarBg, '暂未获得该背景', '请选择旗帜背景'],
    ] as const;
    for (const [tab, locked, missing] of faults) {
      const unlock = unlockOf(this.choiceOf(tab));
      if (!unlock?.isUnlock) return i18n(unlock ? locked : missing);
    }
    return undefined;
  }
}
