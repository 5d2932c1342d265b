// Serves a browser build; every path without a file is a screen of the app.
import { serveFolder } from "./lib/serveFolder.mjs";

const [folder = "dist/web", port = "4173"] = process.argv.slice(2);
const server = await serveFolder(folder, Number(port));
console.log(`Pellmora: http://localhost:${server.address().port}`);
