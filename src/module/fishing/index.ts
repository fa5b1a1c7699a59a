import './FishDataLoader';
