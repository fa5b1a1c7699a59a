import './FishTankModule';
