// Small local stand-ins for the hosted services: the whole app works on one machine, offline.
import { createServices } from "./create.ts";

const PORT = Number(process.env.SERVICES_PORT ?? 8090);

createServices().listen(PORT, () => console.log(`Local services: http://localhost:${PORT}`));
