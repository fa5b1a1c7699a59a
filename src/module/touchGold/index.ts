import './touchGoldModule';
import './views';
