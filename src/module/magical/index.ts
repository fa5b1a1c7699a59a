import './MagicalDataLoader';
