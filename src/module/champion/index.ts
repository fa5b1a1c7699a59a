import './views';
import './ChampionModule';
