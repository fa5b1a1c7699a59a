import './BattleModule';
import './FightModeMgr';
import './driver/ChampionBattleFrame';
import './views';
