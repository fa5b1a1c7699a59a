import './views';
import './ServerArenaModule';
