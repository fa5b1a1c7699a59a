import './CrystalTowerModule';
import './views';
