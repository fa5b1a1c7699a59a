import './views';
import './CanyonModule';
