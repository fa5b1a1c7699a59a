import { warField } from '#assets/guild_war/field';
import { engine } from '#engine/Engine';
import { buildNode } from '#engine/prefab/build';
import { GuildWarBattleMgr } from '#module/guild_war/battlefield/GuildWarBattleMgr';
import { GuildWarModule } from '#module/guild_war/GuildWarModule';
import { GuildWarBattleStatus } from '#module/guild_war/types/GuildWarType';
import { WarPhase } from '#proxy/proto/GuildProto';
import { UpdateMgr } from '#runtime/UpdateMgr';
import { median, type Ratio, ratioOf } from '../compare';
import { nextFrame } from './scenes';

const FRAMES = 1000;
/** Frames until all models are loaded. */
const WARM_UP = 300;
const LIMIT = 4;

/** Measures a battle of the guild war: six troops on three roads, all of them fighting. */
export async function benchWar(): Promise<Ratio> {
  const phase = { status: WarPhase.Battle, startDt: 0 };
  Object.assign(GuildWarModule.Ins, {
    opponent: {},
    getCurPhaseInfo: () => phase,
    getCurPhaseInfoByTime: () => phase,
    getRouteStatueByRouteIndex: () => GuildWarBattleStatus.Fighting,
  });
  const field = buildNode(warField());
  engine.root.addChild(field);
  const battle = new GuildWarBattleMgr();
  battle.init(field);
  const times: number[] = [];
  for (let frame = 0; frame < WARM_UP + FRAMES; frame++) {
    const start = performance.now();
    if (frame % 60 === 0) battle.mainLoop();
    engine.tick(1 / 60);
    UpdateMgr.onLateUpdate(1 / 60);
    if (frame >= WARM_UP) times.push(performance.now() - start);
    if (frame % 2 === 0) await nextFrame();
  }
  battle.dispose();
  field.destroy();
  const worst = times.sort((a, b) => a - b)[Math.floor(FRAMES * 0.99)].toFixed(1);
  return ratioOf(
    `scene: six troops of the guilds' war, 1 frame in 100 takes ${worst} ms / ${LIMIT} ms`,
    median(times),
    LIMIT,
  );
}
