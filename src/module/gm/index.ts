import './GMModule';
import './views';
