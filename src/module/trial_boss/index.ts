import './views';
import './TrialBossModule';
