// Stands in for Babel's helper in the browser's components, which come compiled for old engines.
// They spread plain objects only, several times for each view that is drawn.
module.exports = Object.assign;
