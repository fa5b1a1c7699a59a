/** The features that the game has. Each adds its own to the tables of the others in its `index.ts`. */
import './bag/index';
import './common/index';
import './hangup/views';
import './hotUpdate/views';
import './player/index';
