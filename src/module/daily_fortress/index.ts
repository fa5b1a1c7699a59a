import './views';
import './DailyFortressModule';
