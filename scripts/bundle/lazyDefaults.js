// Metro loads a module at the first use of one of its names, but a default import at once. The
// browser's components are all default exports, so whoever might show a dialog loaded the dialog.

/** Found in the same file whether imported or required, and not needed by every screen anyway. */
const DEFERRED = /^(\.|color$|react-native-web\/dist\/exports\/(?!(View|Text|StyleSheet)$))/;

/** Lists all kinds of animated views; most of them nobody asks for. */
const CATALOGUE = /[\\/]Animated[\\/]Animated\.js$/;

/** A Babel plugin. What a file only passes on stays as it is. */
module.exports = function lazyDefaults({ types, template }) {
  function defer(specifier, { filename }, defaultOf) {
    const { scope, node, parent } = specifier;
    const { name } = node.local;
    const uses = scope.getBinding(name).referencePaths;
    if (uses.some((use) => !use.isIdentifier() || use.parentPath.isExportSpecifier())) return null;
    const source = JSON.stringify(parent.source.value);
    for (const use of uses) {
      const value = template.expression.ast(`${name} ??= ${defaultOf}(require(${source}))`);
      if (CATALOGUE.test(filename) && use.parentPath.isObjectProperty()) {
        const body = types.blockStatement([types.returnStatement(value)]);
        use.parentPath.replaceWith(types.objectMethod('get', use.parent.key, [], body));
      } else use.replaceWith(value);
    }
    parent.specifiers = parent.specifiers.filter((other) => other !== node);
    return name;
  }

  return {
    name: 'lazy-defaults',
    // By now the preset has made calls of the elements and default imports of "react-native".
    post({ path: program, opts }) {
      program.scope.crawl();
      const defaultOf = program.scope.generateUid('defaultOf');
      const names = [];
      const emptied = new Set();
      for (const statement of program.get('body')) {
        if (!statement.isImportDeclaration()) continue;
        if (!DEFERRED.test(statement.node.source.value)) continue;
        const specifier = statement.get('specifiers')[0];
        const name = specifier?.isImportDefaultSpecifier() && defer(specifier, opts, defaultOf);
        if (!name) continue;
        names.push(name);
        if (statement.node.specifiers.length === 0) emptied.add(statement.node);
      }
      if (names.length === 0) return;
      program.node.body = [
        ...template.statements.ast(`
          var ${names.join()};
          function ${defaultOf}(module) { return module && module.__esModule ? module.default : module; }
        `),
        ...program.node.body.filter((node) => !emptied.has(node)),
      ];
    },
  };
};
