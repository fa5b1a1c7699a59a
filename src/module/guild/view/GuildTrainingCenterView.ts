import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { PROFESSION_CONFIG } from '#core/constant/display';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import type { Ending } from '#extension/socket/RequestGate';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { WalletModule } from '#framework/service/WalletModule';
import { ListView } from '#framework/view/list/ListView';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CircleProgressBar } from '#framework/view/widget/CircleProgressBar';
import { CommonResetView } from '#module/common/views';
import { NoticeType } from '#module/notice/NoticeType';
import { Profession } from '#proxy/proto/HeroProto';
import { i18n } from '#runtime/i18n';
import { GuildModuleEventType as Event, GuildModule } from '../GuildModule';
import type { TrainedSkill } from '../GuildModuleEventType';
import { skillDots } from '../GuildTraining';
import { guildRequests } from '../guildRequests';
import { SkillItemForXLZXComp } from '../items/SkillItemForXLZXComp';
import {
  attrsOf,
  canRaise,
  conditionOf,
  Grade,
  gradeOf,
  JuniorMaxType,
  nextLesson,
  resetOf,
  trainedSkills,
} from '../training';
import { GuildBasePanel } from './GuildBasePanel';

const skillItemCount = 14;
const RESET_WORDS = '<color=#634237>资源100%返还，该职业的所有科技等级将会被重置</color>';

/** Each profession's picture, and the effect that plays when something is learned for it. */
const professionArt: Readonly<Partial<Record<Profession, readonly [picture: string, effect: string]>>> = {
  [Profession.Warrior]: ['kjzx_img_ttzhanshi', 'ui_xunlianjidi_zs'],
  [Profession.Enchanter]: ['kjzx_img_tttanke', 'ui_xunlianjidi_tk'],
  [Profession.Assassinator]: ['kjzx_img_ttcike', 'ui_xunlianjidi_ck'],
  [Profession.Pastor]: ['kjzx_img_ttfashi', 'ui_xunlianjidi_fs'],
  [Profession.Assistor]: ['kjzx_img_ttfuzhu', 'ui_xunlianjidi_fz'],
  [Profession.Shooter]: ['kjzx_img_ttsheshou', 'ui_xunlianjidi_ss'],
};

const gradeDots = [NoticeType.GuildJuniorTab, NoticeType.GuildSuperiorTab] as const;

/** Here members learn skills that make all their heroes of a profession stronger. */
export class GuildTrainingCenterView extends GuildBasePanel {
  override skinName = 'guild/prefabs/view/guildTrainingCenterView';
  private readonly ui = this.parts({
    tab_bar: TabBarComponent,
    bottomTabbar: TabBarComponent,
    progressBar: CircleProgressBar,
    pro_img: GameSprite,
    professionLb: Label,
    bg_effect: GameSpine,
    skillNameLb: Label,
    attrGp: ListView,
    resetBtn: GameButton,
    upgradeBtn: ColorCostBtnComponent,
    conditionLb: Label,
    cannotUpgradeTipLb: Node,
  });
  private cells: SkillItemForXLZXComp[] = [];
  private profession = Profession.Warrior;
  private grade = Grade.Junior;
  /** Type of the selected skill. */
  private type = 1;
  private skills = new Map<number, TrainedSkill>();

  override init(): void {
    const { tab_bar, bottomTabbar } = this.ui;
    this.cells = Array.from({ length: skillItemCount }, (_, i) => i + 1).flatMap(
      (type) => this.getComponent(`skillItem${type}`, SkillItemForXLZXComp) ?? [],
    );
    tab_bar.onItemSelectCallback = (grade) => this.choose(this.profession, grade);
    bottomTabbar.onItemSelectCallback = (profession) => this.choose(profession, this.grade);
  }

  override initRunData(): void {
    if (!GuildModule.Ins.skillList.length) guildRequests.skills();
    this.ui.bg_effect.node.active = false;
    this.grade = Grade.Junior;
    this.type = 1;
  }

  override updateView(): void {
    const { tab_bar, bottomTabbar } = this.ui;
    const [juniorDot, superiorDot] = gradeDots;
    const grades: TabItemData[] = [
      { index: Grade.Junior, text: '初 级', notice: juniorDot },
      { index: Grade.Superior, text: '高 级', notice: superiorDot },
    ];
    tab_bar.currentIndex = this.grade;
    tab_bar.setData(grades);
    bottomTabbar.currentIndex = this.profession;
    bottomTabbar.setData(
      [...skillDots].reverse().map(([index, notice]): TabItemData => {
        const { name, tabIcon } = PROFESSION_CONFIG[index];
        return { index, notice, text: name, icon: tabIcon };
      }),
    );
    this.draw();
  }

  override addEvents(): void {
    const { ui } = this;
    const store = GuildModule.Ins;
    this.onTap(ui.upgradeBtn, this.learn);
    this.onTap(ui.resetBtn, this.reset);
    this.hear(store, Event.GetGuildSkillInfoRResponse, this.draw);
    this.hear(store, Event.ResetGuildSkillRResponse, this.draw);
    this.hear(store, Event.LearnGuildSkillRResponse, this.draw);
    this.hear(store, Event.SelectSkillItemForXLZX, ({ data }) => {
      this.type = data.skillCfg.type;
      this.drawCells();
      this.drawLesson();
    });
    const [first] = [...(store.guildSkillCfg.values().next().value ?? [])];
    for (const { code } of first?.[1].get(1)?.costs?.entites ?? []) {
      this.hear(WalletModule.Ins, code, this.draw);
    }
    for (const [grade, notice] of gradeDots.entries()) {
      NoticeMgr.Ins.registerCB(notice, () => this.hasGradeDot(grade), this);
    }
  }

  override removeEvents(): void {
    for (const notice of gradeDots) NoticeMgr.Ins.removeCB(notice);
  }

  /** Turns off the red dots until the player earns more merit. */
  override onClose(): void {
    this.endEffect();
    GuildModule.Ins.hasCloseGuildSkillView = true;
    GuildModule.Ins.skillRpCheck();
  }

  private get skill(): TrainedSkill | undefined {
    return this.skills.get(this.type);
  }

  private choose(profession: Profession, grade: Grade): void {
    if (grade !== this.grade) this.type = grade === Grade.Junior ? 1 : JuniorMaxType + 1;
    if (profession !== this.profession) this.endEffect();
    this.profession = profession;
    this.grade = grade;
    this.draw();
  }

  private draw(): void {
    const { ui, profession, grade } = this;
    this.skills = trainedSkills(profession);
    const isJunior = grade === Grade.Junior;
    const [picture = ''] = professionArt[profession] ?? [];
    ui.pro_img.source = `guild/ui/guildSkill/${picture}`;
    ui.pro_img.node.setScale(isJunior ? 1 : 0.8);
    ui.professionLb.string = i18n(PROFESSION_CONFIG[profession].name);
    ui.progressBar.node.active = isJunior;
    const first = [...this.skills.values()].filter(({ skillCfg }) => gradeOf(skillCfg.type) === Grade.Junior);
    const sum = (key: 'curLevel' | 'maxLevel') => first.reduce((total, skill) => total + skill[key], 0);
    ui.progressBar.data = { maxValue: sum('maxLevel'), curValue: sum('curLevel') };
    ui.resetBtn.node.active = resetOf(profession) !== undefined;
    this.drawCells();
    this.drawLesson();
    for (const notice of gradeDots) NoticeMgr.Ins.updateNotice(notice);
  }

  private drawCells(): void {
    this.cells.forEach((cell, place) => {
      const type = place + 1;
      const skill = this.skills.get(type);
      cell.node.active = skill !== undefined && gradeOf(type) === this.grade;
      if (skill) cell.data = skill;
      cell.select = type === this.type;
      NoticeMgr.Ins.setNoticeImg(cell.node, skill !== undefined && this.hasDot(skill));
    });
  }

  /** Shows the selected skill, and the price of its next levels. */
  private drawLesson(): void {
    const { ui, skill } = this;
    const isOpen = skill !== undefined && (skill.curLevel > 0 || skill.canActive);
    const lesson = isOpen ? nextLesson(this.profession, this.type) : undefined;
    ui.skillNameLb.string = i18n(skill?.skillCfg.name ?? '');
    ui.attrGp.setData(skill ? attrsOf(skill) : []);
    ui.conditionLb.node.active = skill !== undefined && !isOpen;
    if (skill && !isOpen) ui.conditionLb.string = conditionOf(skill);
    ui.cannotUpgradeTipLb.active = isOpen && !lesson;
    ui.upgradeBtn.node.active = lesson !== undefined;
    if (!skill || !lesson) return;
    ui.upgradeBtn.color = BTN_COLOR.YELLOW;
    ui.upgradeBtn.string = lesson.upLevel > 1 ? i18n('升 ${0} 级', lesson.upLevel) : i18n('升 级');
    ui.upgradeBtn.costs = lesson.cost;
    ui.upgradeBtn.isGrey = !canRaise(skill);
    NoticeMgr.Ins.setNoticeImg(ui.upgradeBtn.node, this.hasDot(skill));
  }

  private learn(): void {
    const { profession, type, skill } = this;
    const lesson = nextLesson(profession, type);
    if (!skill || !lesson || !EntityDataLoader.Ins.checkEnough(lesson.cost, true)) return;
    if (skill.curLevel || skill.canActive) {
      const end: Ending = (failure) => {
        // The player may look at another profession meanwhile.
        if (!failure && this.isFocus && profession === this.profession) this.celebrate();
      };
      guildRequests.learn(profession, type, lesson.upLevel, end);
    } else PopMgr.Ins.show(i18n('解锁条件不足'));
  }

  private reset(): void {
    const { profession } = this;
    const { price, refund = [] } = resetOf(profession) ?? {};
    if (!refund.length || guildRequests.lessonGate.mustWait()) return;
    UIMgr.Ins.open(CommonResetView, UILayerType.View, {
      tip: i18n(RESET_WORDS),
      cost: price,
      reward: refund,
      confirmCB: () => guildRequests.resetSkills(profession),
    });
  }

  private hasGradeDot(grade: Grade): boolean {
    return [...this.skills].some(([type, skill]) => gradeOf(type) === grade && this.hasDot(skill));
  }

  private hasDot(skill: TrainedSkill): boolean {
    return !GuildModule.Ins.hasCloseGuildSkillView && canRaise(skill);
  }

  private celebrate(): void {
    const { bg_effect } = this.ui;
    const [, effect] = professionArt[this.profession] ?? [];
    if (!effect) return;
    bg_effect.node.active = true;
    bg_effect.source = `guild/spine/${effect}/${effect}`;
    bg_effect.setCompleteListener(() => this.endEffect());
    bg_effect.play(effect, true, true);
  }

  private endEffect(): void {
    const { bg_effect } = this.ui;
    bg_effect.setCompleteListener(null);
    bg_effect.node.active = false;
  }
}
