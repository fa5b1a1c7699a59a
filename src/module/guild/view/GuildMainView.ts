import { GuildFlag } from '#component/guild/GuildFlag';
import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { strengthText } from '#core/utils/NumberFormatUtils';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { showDot } from '#framework/service/notice/showDot';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { WalletModule } from '#framework/service/WalletModule';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { HeroArtifactModule } from '#module/hero_artifact/HeroArtifactModule';
import { HeroTransformModule } from '#module/heroTransform/HeroTransformModule';
import { MagicalModule } from '#module/magical/MagicalModule';
import { MainView } from '#module/main/views';
import { NoticeType } from '#module/notice/NoticeType';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { shownGuildName } from '#rules/guild/words';
import { bossFigure, lifeOf } from '../bossFigure';
import { GuildModule, GuildModuleEventType } from '../GuildModule';
import { hallGuests } from '../hallGuests';
import { memberLimit } from '../joinRules';
import { GuildLogView, GuildManagerCenterView } from '../views';
import { GuildBaseView } from './GuildBaseView';
import { GuildChatView } from './GuildChatView';

/** The guild's red dots, each with its building and its offset from the building's centre. */
const dots = [
  [NoticeType.GuildSkill, 'build_xljd', 105, -110],
  [NoticeType.GuildBoss, 'build_hytx', 126, -119],
  [NoticeType.GuildManager, 'build_lmzx', 108, 141],
  [NoticeType.GuildWar, 'build_ghz', 126, -96],
  [NoticeType.GuildTransformEntrance, 'btnTransform', 100, -96],
] as const;

const isWarOpen = () => UnlockMgr.Ins.checkPass(Feature.GuildWar).allow;

/** The guild's hall: a scene whose buildings open the screens for members. */
export class GuildMainView extends GuildBaseView {
  override skinName = 'guild/prefabs/view/guildMainView';
  override isOpaque = true;
  private readonly ui = this.parts({
    build_lmzx: CommonButtonComponent,
    build_xljd: CommonButtonComponent,
    build_hytx: CommonButtonComponent,
    build_ghz: CommonButtonComponent,
    build_gsp: CommonButtonComponent,
    btnTransform: CommonButtonComponent,
    back_btn: GameButton,
    flag: GuildFlag,
    flagpole: Node,
    smoke: Node,
    fire: Node,
    fightCap: Label,
    guildName: Label,
    guildLevel: Label,
    memberNum: Label,
    resourceBar: ResourceBarComponent,
    boss_model: RoleSpine,
    boss_name_lb: Label,
    blood_pro: commonProgressBar,
    chatStrip: Node,
  });
  private readonly chat = new GuildChatView();
  private motions: Tween<Node>[] = [];
  /** Height at which the smoke starts to rise. */
  private chimneyY = 0;

  override init(): void {
    this.chat.init(this.ui.chatStrip);
    this.chimneyY = this.ui.smoke.y;
  }

  override initRunData(): void {
    this.showGuild();
    this.showBoss();
    this.chat.show();
    if (isWarOpen()) hallGuests.war.ask();
    this.showBuildings();
    GuildModule.Ins.updateGuildDevoteNum();
    this.startMotions();
  }

  override addEvents(): void {
    const { ui } = this;
    const open = (name: string) => () => UIMgr.Ins.open(name, UILayerType.View);
    this.onTap(ui.build_lmzx, open(GuildManagerCenterView.name));
    this.onTap(ui.build_xljd, open('GuildTrainingCenterView'));
    this.onTap(ui.build_hytx, open('GuildTranscriptMainView'));
    this.onTap(ui.build_gsp, open(GuildLogView.name));
    this.onTap(ui.btnTransform, open('TransformMainView'));
    this.onTap(ui.build_ghz, this.openWar);
    this.onTap(ui.back_btn, this.goHome);
    const store = GuildModule.Ins;
    this.leaveWithGuild();
    this.hear(store, GuildModuleEventType.GuildDetailUpdate, this.showGuild);
    this.hear(store, GuildModuleEventType.GuildTranscriptInfoUpdate, this.showBoss);
    this.hear(store, GuildModuleEventType.GuildTranscriptBossInfoUpdate, this.showBoss);
    this.hear(WalletModule.Ins, Currency.EPropertyTypeDevote, this.showMerit);
    for (const [notice, house, x, y] of dots) {
      showDot(this, notice, ui[house].node, { x, y, scale: 1 });
    }
  }

  override onClose(): void {
    this.chat.hide();
    for (const motion of this.motions.splice(0)) motion.stop();
  }

  override destroy(): void {
    this.chat.dispose();
    super.destroy();
  }

  private showGuild(): void {
    const guild = GuildModule.Ins.playerGuildDetail?.guild;
    if (!guild) return;
    const { ui } = this;
    ui.flag.data = guild;
    ui.guildName.string = shownGuildName(guild.name);
    ui.guildLevel.string = `Lv.${guild.level}`;
    ui.memberNum.string = `${guild.num}/${memberLimit(guild.level)}`;
    ui.fightCap.string = strengthText(guild.fightCap);
    this.showMerit();
  }

  private showMerit(): void {
    this.ui.resourceBar.setData({
      data: [[EntityType.EEntityTypeMoney, Currency.EPropertyTypeDevote, false]],
    });
  }

  private showBoss(): void {
    const store = GuildModule.Ins;
    const row = store.guildTranscriptInfo && store.shownBoss;
    const figure = row && bossFigure(row);
    if (!figure) return;
    const { boss_model, boss_name_lb, blood_pro } = this.ui;
    boss_model.source = figure.model;
    boss_model.play(ROLE_ACTION.DJ, true);
    boss_name_lb.string = figure.name;
    blood_pro.node.active = !store.isLastBossKilled();
    store.getGuildTranscriptBossInfoById(row.id, (bossInfo) => {
      const { left, full } = lifeOf(bossInfo);
      blood_pro.init(left, full);
    });
  }

  private showBuildings(): void {
    const { btnTransform, build_ghz } = this.ui;
    const isReviewed = Number(SDKMgr.Ins.getPerformConfig(PerformType.isiOSShenhe, 0)) === 1;
    const transforms = [HeroArtifactModule.Ins, MagicalModule.Ins, HeroTransformModule.Ins];
    btnTransform.node.active = !isReviewed && transforms.some((store) => store.checkIsOpenTransform());
    if (isReviewed) build_ghz.node.active = false;
    UIUtils.setGrey(build_ghz.node, !isWarOpen());
  }

  private openWar(): void {
    if (!isWarOpen()) return;
    const isJoined = hallGuests.war.isJoined();
    UIMgr.Ins.open(isJoined ? 'GuildWarMain2View' : 'GuildWarAdvNoticeView', UILayerType.View);
  }

  private goHome(): void {
    this.close();
    UIMgr.Ins.open(MainView, UILayerType.Menu);
  }

  /** Starts the endless motions of the flag, the fire and the smoke. */
  private startMotions(): void {
    for (const motion of this.motions.splice(0)) motion.stop();
    const { flagpole, fire, smoke } = this.ui;
    flagpole.angle = -1.6;
    const soft = { easing: 'InOutSine' } as const;
    const wind = tween(flagpole).to(1.6, { angle: 1.6 }, soft).to(1.6, { angle: -1.6 }, soft);
    const burn = tween(fire)
      .to(0.45, { scaleX: 0.94, scaleY: 1.08 }, soft)
      .to(0.45, { scaleX: 1, scaleY: 1 }, soft);
    const y = this.chimneyY;
    const puff = tween(smoke)
      .call(() => {
        Object.assign(smoke, { y, opacity: 170, scale: 0.7 });
      })
      .to(1.1, { y: y + 86, opacity: 0, scale: 1.3 });
    this.motions = [
      tween(flagpole).repeatForever(wind).start(),
      tween(fire).repeatForever(burn).start(),
      tween(smoke).repeatForever(puff).start(),
    ];
  }
}
