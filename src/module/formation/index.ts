import './BattleFormationModule';
import './TeamFormationModule';
import './views';
