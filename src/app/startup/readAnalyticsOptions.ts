/*
 * Picks out of the service's JSON file the one client entry that belongs to the given package
 * name, and flattens it with the project's data into a plain options object. It rejects when the
 * file can't be had or parsed, and when no entry fits. A single value that the file lacks comes
 * out as undefined instead of stopping the caller.
 */
import { installedFile } from './installedFile';

const FILE = 'configs/release/prod/google-services.json';

interface Client {
  client_info?: { mobilesdk_app_id?: string; android_client_info?: { package_name?: string } };
  api_key?: { current_key?: string }[];
}

interface OptionsFile {
  project_info?: { project_number?: string; project_id?: string; storage_bucket?: string };
  client?: Client[];
}

interface AnalyticsOptions {
  apiKey?: string;
  appId?: string;
  messagingSenderId?: string;
  projectId?: string;
  storageBucket?: string;
}

/** What the analytics service wants to know of the app, from the file that the service itself hands out. */
export async function readAnalyticsOptions(packageName: string): Promise<AnalyticsOptions> {
  // Without a client list the search runs over an empty one and ends at the error about the
  // missing entry.
  const { client: clients = [], project_info: project }: OptionsFile = await installedFile(FILE)
    .then(JSON.parse)
    .catch((cause) => {
      throw new Error('DefaultFirebaseOptions are not supported for this platform.', { cause });
    });
  const client = clients.find((it) => it.client_info?.android_client_info?.package_name === packageName);
  if (!client) throw new Error(`No firebase config found for this appId: ${packageName}.`);
  return {
    apiKey: client.api_key?.[0]?.current_key,
    appId: client.client_info?.mobilesdk_app_id,
    messagingSenderId: project?.project_number,
    projectId: project?.project_id,
    storageBucket: project?.storage_bucket,
  };
}
