import { AvatarLO, HeroLO } from '#config/table/heroes';
import { samples } from '#framework/view/samples';
import { BattleType } from '#proxy/proto/BattleProto';
import { BattleModule } from './BattleModule';
import { sampleBattle } from './sampleBattle';
import * as views from './views';
import type { BattleVo } from './vos/BattleVo';

const battleType = BattleType.EBattleTypeTest;

/** A boss with a description, which only bosses of stages have. It begins with what the boss fears (怕). */
function anyBoss(): number {
  const heroes = HeroLO.store.getValues();
  return (heroes.find(({ avatarCode }) => AvatarLO.get(avatarCode)?.desc?.startsWith('怕')) ?? heroes[0])
    .code;
}

/** Adds a sample battle to the store. */
function seenBattle(): BattleVo {
  BattleModule.Ins.addNewBattle(sampleBattle());
  return BattleModule.Ins.battles.at(-1) as BattleVo;
}

export default samples(views, {
  BattleShellView: () => ({ battleType }),
  BattleReplayView: () => ({ battleType }),
  BattlePVPView: () => ({ battleType }),
  BattleBossTipView: () => ['ui_BOSSlaixi_1_01', anyBoss()],
  BattleResultView: () => ({ uuid: seenBattle().uuid }),
  BattleStatisticsView: () => ({ battleVo: seenBattle() }),
  BattleBossDescView: () => ({ code: anyBoss() }),
});
