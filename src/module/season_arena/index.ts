import './views';
import './SeasonArenaModule';
