import './BattleModule';
import './FightModeMgr';
import './driver/ChampionBattleFrame';
import './views';
import { releases } from '#core/stage/releases';
import { BattleMgr } from './driver/BattleMgr';

releases.obstacles.push(() => BattleMgr.Ins.isWatched);
