import { GameButton } from '#extension/game/GameButton';
import { BattleAIMode } from '#framework/battle/data/BattleClientDef';
import { BasePanel } from '#framework/view/base/BasePanel';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleModule, BattleModuleEventType } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { type SampleWishes, sampleBattle } from '#module/battle/sampleBattle';
import { BattleResultView } from '#module/battle/views';
import { BattleCustomParamsVo } from '#module/battle/vos/BattleCustomParamsVo';
import { BattleModuleConfig } from '#module/battle/vos/BattleModuleConfig';
import type { BattleVo } from '#module/battle/vos/BattleVo';
import { PlayerModule } from '#module/player/PlayerModule';
import { BattleType } from '#proxy/proto/BattleProto';

/** Highest player id for a random opponent. Ids up to this one belong to simulated players. */
const MAX_OPPONENT_ID = 1000;
const STRONG_LEVEL = 60;
/** The latest duel, which can be played back. */
let lastDuel = '';

const talent = (icon: string, cell: number, level: number) => ({ icon: `icon/${icon}`, cell, level });

/** The battle screens of some modes, with sample data to show on them. */
const modes = {
  [BattleType.EBattleTypeChampion]: {
    viewPrefab: 'champion/prefabs/championBattleView',
    frameClass: 'ChampionBattleFrame',
    args: { title: '第23层' },
  },
  [BattleType.EBattleTypeTrialBoss]: {
    viewPrefab: 'trial_boss/prefabs/view/trial_boss_battle_view',
    args: { steps: [2000, 5000, 12_000, 25_000, 50_000, 100_000, 200_000] },
  },
  [BattleType.EBattleTypeCanyon]: {
    viewPrefab: 'canyon/prefabs/view/canyon_battle_view',
    args: {
      wave: 23,
      talents: [
        talent('crossed-swords', 8, 3),
        talent('shield', 3, 1),
        talent('running-shoe', 4, 2),
        talent('bullseye', 3, 1),
        talent('red-heart', 3, 1),
      ],
      nextBoss: { icon: 'icon/ogre', waves: 2 },
    },
  },
};

/** Starts battles and opens result screens, for developers. */
export class BattleLab extends BasePanel {
  override skinName = 'gallery/prefabs/battleLab';
  private readonly ui = this.parts({
    btn_self: GameButton,
    btn_opponent: GameButton,
    btn_again: GameButton,
    btn_fight: GameButton,
    btn_won: GameButton,
    btn_lost: GameButton,
    btn_duel: GameButton,
    btn_tower: GameButton,
    btn_boss: GameButton,
    btn_canyon: GameButton,
  });

  override init(): void {
    BattleModule.Ins.addListener(BattleModuleEventType.ReceiveNewBattle, (_, [uuid]) => {
      const battle = BattleModule.Ins.getBattleByUUID(String(uuid));
      if (battle?.battleType === BattleType.EBattleTypePvP) lastDuel = battle.uuid;
    });
  }

  override addEvents(): void {
    super.addEvents();
    const { ui } = this;
    this.onTap(ui.btn_self, () =>
      BattleModule.Ins.challengePlayer(PlayerModule.Ins.playerInfo?.playerId ?? 0),
    );
    this.onTap(ui.btn_opponent, () =>
      BattleModule.Ins.challengePlayer(Math.ceil(Math.random() * MAX_OPPONENT_ID)),
    );
    this.onTap(ui.btn_again, () =>
      lastDuel ? BattleModule.Ins.playBack(lastDuel) : PopMgr.Ins.show('Spar first'),
    );
    this.onTap(ui.btn_fight, () => this.fightHere());
    this.onTap(ui.btn_won, () => this.showEnd({}));
    this.onTap(ui.btn_lost, () => this.showEnd({ level: STRONG_LEVEL, enemies: 5 }));
    this.onTap(ui.btn_duel, () =>
      this.showEnd({ battleType: BattleType.EBattleTypeSeasonArena, level: STRONG_LEVEL, enemies: 5 }),
    );
    this.onTap(ui.btn_tower, () => this.showMode(BattleType.EBattleTypeChampion, {}));
    this.onTap(ui.btn_boss, () => this.showMode(BattleType.EBattleTypeTrialBoss, { isBoss: true }));
    this.onTap(ui.btn_canyon, () => this.showMode(BattleType.EBattleTypeCanyon, { enemies: 10, level: 20 }));
  }

  private fightHere(): void {
    const battle = this.add({ enemies: 5 });
    battle.aiMode = BattleAIMode.NORMAL;
    BattleMgr.Ins.startBattle(battle.battleType);
  }

  /** Starts a sample battle on the battle screen of a mode, even if its feature isn't loaded. */
  private showMode(type: keyof typeof modes, wishes: SampleWishes): void {
    const { args, ...config } = modes[type];
    const known = BattleModule.Ins.getConfig(type);
    BattleModule.Ins.setConfig(type, new BattleModuleConfig({ ...known, ...config, isModal: true }));
    const battle = this.add({ ...wishes, battleType: type });
    const params = Object.assign(new BattleCustomParamsVo(), { battleType: type, args });
    battle.clientKey = BattleModule.Ins.cacheCustomParams(params);
    if (!battle.isStarted) BattleMgr.Ins.startBattle(type);
  }

  private showEnd(wishes: SampleWishes): void {
    UIMgr.Ins.open(BattleResultView, UILayerType.View, { uuid: this.add(wishes).uuid });
  }

  private add(wishes: SampleWishes): BattleVo {
    BattleModule.Ins.addNewBattle(sampleBattle(wishes));
    return BattleModule.Ins.battles.at(-1) as BattleVo;
  }
}
