import './MineClearanceModule';
import './views';
