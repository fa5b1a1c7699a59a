import './BattleModule';
import './views';
