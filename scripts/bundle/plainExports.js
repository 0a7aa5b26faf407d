// Expo makes a getter of every exported constant, in case that somebody in a circle of imports asks
// too early. The app's files have no circles, so an assignment does: it is a function less to
// ship, to compile and to call at each use.

/** A Babel plugin. Variables that change, defaults and re-exports stay as they are. */
module.exports = function plainExports({ types, template }) {
  const assign = (name) => template.statement.ast(`exports.${name} = ${name};`);
  return {
    name: 'plain-exports',
    visitor: {
      Program: {
        // By now the types are gone.
        exit(program) {
          program.scope.crawl();
          if (program.scope.hasOwnBinding('exports')) return;
          const hoisted = [];
          const body = program.node.body.flatMap((node) => {
            if (!types.isExportNamedDeclaration(node) || !node.declaration) return [node];
            const { declaration } = node;
            const names = Object.keys(types.getOuterBindingIdentifiers(declaration));
            if (!names.every((name) => program.scope.getBinding(name)?.constant)) return [node];
            if (!types.isFunctionDeclaration(declaration)) {
              return [declaration, ...names.map(assign)];
            }
            hoisted.push(...names.map(assign));
            return [declaration];
          });
          program.node.body = [...hoisted, ...body];
        },
      },
    },
  };
};
